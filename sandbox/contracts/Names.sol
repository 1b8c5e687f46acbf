// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

/// Both name services that the wallet asks. The same code stands wherever one of their contracts is expected.
contract Names {
    struct Ending {
        string tld;
        uint256 identifier;
        uint256 chainId;
        string defaultRpc;
        address registry;
        address sann;
    }

    error ResolverNotFound(bytes name);

    mapping(bytes32 node => address) public addr;
    mapping(bytes32 node => string) public name;
    mapping(bytes account => string) private primary;

    /// `back` is the node under which an account keeps the name that it goes by.
    function give(string calldata text, bytes32 node, address account, bytes32 back) external {
        addr[node] = account;
        name[back] = text;
        primary[abi.encodePacked(account)] = text;
    }

    // The service on Ethereum itself.

    function resolveWithGateways(bytes calldata text, bytes calldata data, string[] calldata)
        external
        view
        returns (bytes memory, address)
    {
        address account = addr[abi.decode(data[4:], (bytes32))];
        if (account == address(0)) revert ResolverNotFound(text);
        return (abi.encode(account), address(this));
    }

    function reverseWithGateways(bytes calldata account, uint256, string[] calldata)
        external
        view
        returns (string memory, address, address)
    {
        return (primary[account], address(this), address(this));
    }

    // The one for the other chains: a list on Ethereum leads to a registry on the chain of each ending.

    function getChainTlds(uint256 chainId) external pure returns (string[] memory endings) {
        endings = new string[](chainId == 56 ? 1 : 0);
        if (chainId == 56) endings[0] = "bnb";
    }

    function getTldInfo(string[] calldata endings) external pure returns (Ending[] memory infos) {
        infos = new Ending[](endings.length);
        for (uint256 i = 0; i < endings.length; i++) {
            if (keccak256(bytes(endings[i])) != keccak256("bnb")) continue;
            infos[i] = Ending("bnb", 0, 56, "", 0x5600000000000000000000000000000000000053, address(0));
        }
    }

    function resolver(bytes32 node) external view returns (address) {
        bool known = addr[node] != address(0) || bytes(name[node]).length > 0;
        return known ? address(this) : address(0);
    }
}
