// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import "./Token.sol";

/// The router of every swap market of the sandbox. The markets name the price, and this contract moves the money. It is
/// called like KyberSwap's first router, so that a history knows what it sees.
contract Exchange {
    address constant COIN = 0xEeeeeEeeeEeEeeEeEeEeeEEEeeeeEeeeeeeeEEeE;

    struct Order {
        address srcToken;
        address dstToken;
        address[] srcReceivers;
        uint256[] srcAmounts;
        address dstReceiver;
        uint256 amount;
        uint256 minReturnAmount;
        uint256 flags;
        bytes permit;
    }

    /// `spender`: the contract that the user has let at the tokens. Most markets draw them with the router itself.
    function swap(Exchange spender, Order calldata order, bytes calldata given) external payable returns (uint256 bought) {
        bought = given.length == 0 ? order.minReturnAmount : abi.decode(given, (uint256));
        require(bought >= order.minReturnAmount, "Return amount is not enough");
        require(msg.value == (order.srcToken == COIN ? order.amount : 0), "Wrong value");
        if (order.srcToken != COIN) spender.draw(Token(order.srcToken), msg.sender, order.amount);
        if (order.dstToken == COIN) payable(order.dstReceiver).transfer(bought);
        else Token(order.dstToken).mint(order.dstReceiver, bought);
    }

    function draw(Token token, address from, uint256 amount) external {
        token.transferFrom(from, address(this), amount);
    }
}
