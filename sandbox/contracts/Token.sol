// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

/// An ordinary token. The sandbox puts this code at the address that the token has on the real chain, where no
/// constructor runs: `open` does its work, once.
contract Token {
    string public name;
    string public symbol;
    uint8 public decimals;
    uint256 public totalSupply;
    mapping(address => uint256) public balanceOf;
    mapping(address => mapping(address => uint256)) public allowance;

    event Transfer(address indexed from, address indexed to, uint256 value);
    event Approval(address indexed owner, address indexed spender, uint256 value);

    function open(string calldata name_, string calldata symbol_, uint8 decimals_) external {
        require(bytes(symbol).length == 0, "Token: open");
        (name, symbol, decimals) = (name_, symbol_, decimals_);
    }

    function mint(address to, uint256 value) public {
        totalSupply += value;
        balanceOf[to] += value;
        emit Transfer(address(0), to, value);
    }

    function transfer(address to, uint256 value) external returns (bool) {
        return move(msg.sender, to, value);
    }

    function transferFrom(address from, address to, uint256 value) public virtual returns (bool) {
        uint256 allowed = allowance[from][msg.sender];
        require(allowed >= value, "Token: allowance");
        if (allowed != type(uint256).max) allowance[from][msg.sender] = allowed - value;
        return move(from, to, value);
    }

    function approve(address spender, uint256 value) public virtual returns (bool) {
        allowance[msg.sender][spender] = value;
        emit Approval(msg.sender, spender, value);
        return true;
    }

    function move(address from, address to, uint256 value) private returns (bool) {
        require(to != address(0), "Token: receiver");
        require(balanceOf[from] >= value, "Token: balance");
        balanceOf[from] -= value;
        balanceOf[to] += value;
        emit Transfer(from, to, value);
        return true;
    }
}

/// Some large tokens change an allowance only from nothing or to nothing.
contract CarefulToken is Token {
    function approve(address spender, uint256 value) public override returns (bool) {
        require(value == 0 || allowance[msg.sender][spender] == 0, "Token: approve");
        return super.approve(spender, value);
    }
}

/// Tokens like this one call somebody right after they have let them at the money.
contract CallingToken is Token {
    function approveAndCall(address spender, uint256 value, bytes calldata data) external {
        approve(spender, value);
        (bool isDone,) = spender.call(data);
        require(isDone, "Token: call");
    }
}

/// Many tokens take several calls in one, and report with every draw what is left of the allowance.
contract TalkativeToken is Token {
    function multicall(bytes[] calldata calls) external {
        for (uint256 at = 0; at < calls.length; at++) {
            (bool isDone,) = address(this).delegatecall(calls[at]);
            require(isDone, "Token: multicall");
        }
    }

    function transferFrom(address from, address to, uint256 value) public override returns (bool) {
        super.transferFrom(from, to, value);
        emit Approval(from, msg.sender, allowance[from][msg.sender]);
        return true;
    }
}

/// A chain's coin as a token.
contract WrappedCoin is Token {
    function deposit() public payable {
        mint(msg.sender, msg.value);
    }

    receive() external payable {
        deposit();
    }

    function withdraw(uint256 value) external {
        balanceOf[msg.sender] -= value;
        totalSupply -= value;
        emit Transfer(msg.sender, address(0), value);
        payable(msg.sender).transfer(value);
    }
}
