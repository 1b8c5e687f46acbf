// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import "@openzeppelin/contracts/token/ERC1155/ERC1155.sol";
import "@openzeppelin/contracts/token/ERC721/ERC721.sol";
import "@openzeppelin/contracts/utils/Strings.sol";

/// Single pieces. No constructor runs where the sandbox puts the code: `open` does its work, once.
contract Collectible is ERC721("", "") {
    string private title;
    string private ticker;
    string private before;
    string private behind;

    /// Each piece is described at `before`, its number, `behind`.
    function open(string calldata title_, string calldata ticker_, string calldata before_, string calldata behind_)
        external
    {
        require(bytes(title).length == 0, "Collectible: open");
        (title, ticker, before, behind) = (title_, ticker_, before_, behind_);
    }

    function name() public view override returns (string memory) {
        return title;
    }

    function symbol() public view override returns (string memory) {
        return ticker;
    }

    function tokenURI(uint256 id) public view override returns (string memory) {
        _requireOwned(id);
        return string.concat(before, Strings.toString(id), behind);
    }

    function mint(address to, uint256 first, uint256 count) external {
        for (uint256 id = first; id < first + count; id++) _mint(to, id);
    }
}

/// Pieces in any quantity.
contract Edition is ERC1155("") {
    function open(string calldata uri_) external {
        _setURI(uri_);
    }

    function mint(address to, uint256 id, uint256 amount) external {
        _mint(to, id, amount, "");
    }
}
