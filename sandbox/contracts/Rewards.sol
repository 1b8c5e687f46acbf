// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import "./Token.sol";

/// Pays the rewards for which the maker has signed: to the one account, once.
contract Rewards {
    Token constant BUSD = Token(0xe9e7CEA3DedcA5984780Bafc599bD69ADd087D56);
    /// The sandbox signs with the simplest of all keys, the number 1.
    address constant OPERATOR = 0x7E5F4552091A69125d5DfCb7b8C2659029395Bdf;

    mapping(uint256 => bool) public used;

    event Claimed(address indexed addr, uint256 amount);

    function claimPayment(uint256 amount, uint256 nonce, bytes calldata signature) external {
        require(!used[nonce], "Rewards: claimed");
        require(signature.length == 65, "Rewards: signature");
        bytes32 ticket = keccak256(abi.encodePacked(msg.sender, amount, nonce));
        bytes32 message = keccak256(abi.encodePacked("\x19Ethereum Signed Message:\n32", ticket));
        address signer = ecrecover(message, uint8(signature[64]), bytes32(signature[:32]), bytes32(signature[32:64]));
        require(signer == OPERATOR, "Rewards: signature");
        used[nonce] = true;
        BUSD.mint(msg.sender, amount);
        emit Claimed(msg.sender, amount);
    }
}
