// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import "./Token.sol";

/// Uniswap's quoter and router in one, over pools that give two for one at a fee of 0.05 % and do not exist otherwise.
contract Pools {
    struct Order {
        bytes path;
        address recipient;
        uint256 amountIn;
        uint256 amountOutMinimum;
    }

    function quoteExactInput(bytes calldata path, uint256 amountIn)
        public
        pure
        returns (uint256 amountOut, uint160[] memory prices, uint32[] memory ticks, uint256 gasEstimate)
    {
        amountOut = amountIn;
        for (uint256 at = 20; at < path.length; at += 23) {
            require(uint24(bytes3(path[at:at + 3])) == 500, "No pool");
            amountOut *= 2;
        }
        (prices, ticks, gasEstimate) = (new uint160[](0), new uint32[](0), 150_000);
    }

    function exactInput(Order calldata order) public payable returns (uint256 amountOut) {
        (amountOut,,,) = this.quoteExactInput(order.path, order.amountIn);
        require(amountOut >= order.amountOutMinimum, "Too little received");
        if (msg.value == 0) token(order.path, 0).transferFrom(msg.sender, address(this), order.amountIn);
        address recipient = order.recipient == address(2) ? address(this) : order.recipient;
        token(order.path, order.path.length - 20).mint(recipient, amountOut);
    }

    function unwrapWETH9(uint256 amountMinimum, address recipient) external payable {
        payable(recipient).transfer(amountMinimum);
    }

    function multicall(uint256 deadline, bytes[] calldata data) external payable {
        require(block.timestamp <= deadline, "Transaction too old");
        for (uint256 at = 0; at < data.length; at++) {
            (bool done, bytes memory answer) = address(this).delegatecall(data[at]);
            if (!done) assembly { revert(add(answer, 32), mload(answer)) }
        }
    }

    function token(bytes calldata path, uint256 at) private pure returns (Token) {
        return Token(address(bytes20(path[at:at + 20])));
    }
}
