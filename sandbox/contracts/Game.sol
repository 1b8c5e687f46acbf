// SPDX-License-Identifier: UNLICENSED
pragma solidity ^0.8.30;

import "./Token.sol";

/// A game of rounds: will the price rise or fall between the lock and the close? Rounds, prices and what the other players
/// buy follow from the time alone, so the game goes on without anybody sending a transaction. Journeys turn its clock and
/// decide how a round ends.
abstract contract Game {
    struct Entry {
        uint256 bullCounter;
        uint256 bearCounter;
        uint256 ticketPrice;
        bool claimed;
        bool mintTokenClaimed;
        bool isMiner;
        bool isBearTrader;
        bool isBullTrader;
    }

    struct Oracle {
        bool oracleCalled;
        uint256 lockOracleId;
        uint256 closeOracleId;
    }

    struct Cycle {
        uint256 startTimestamp;
        uint256 closeTimestamp;
        uint256 roundStart;
        uint256 roundEnd;
        uint256 amountMintRound;
        uint256 totalTokenMint;
    }

    /// What every round has, whichever way its times are written.
    struct Facts {
        uint256 start;
        int256 lockPrice;
        int256 closePrice;
        uint256 bulls;
        uint256 bears;
        uint256 base;
        uint256 reward;
        uint256 bullUsers;
        uint256 bearUsers;
        Oracle oracle;
        uint256 cycle;
    }

    /// Tickets that were really bought, and by how many.
    struct Sold {
        uint256 bulls;
        uint256 bears;
        uint256 bullUsers;
        uint256 bearUsers;
    }

    struct Ending {
        bool isDecided;
        int256 change;
        uint256 delay;
    }

    uint256 public constant orderSeconds = 120;
    uint256 public constant waitingLockSeconds = 10;
    uint256 public constant lockSeconds = 20;
    /// So long after the close the oracle may take. Then the tickets are paid back.
    uint256 public constant bufferSeconds = 30;
    uint256 public constant maxTicketAmount = 100;
    uint256 public constant minTicketMiner = 1;
    uint256 public constant minTicketTrader = 2;
    uint256 public constant maxClaimMintRound = 50;
    /// In hundredths of a percent.
    uint256 public constant treasuryFee = 300;
    bool public constant paused = false;

    uint256 constant SPAN = orderSeconds + waitingLockSeconds + lockSeconds;
    uint256 constant CYCLE = 1000;

    uint256 public treasuryAmount;
    mapping(uint256 epoch => mapping(address player => Entry)) public ledger;

    uint256 private first;
    int256 private ahead;
    mapping(uint256 epoch => Sold) private sold;
    mapping(uint256 epoch => Ending) private endings;

    event OrderBull(
        address indexed sender,
        uint256 indexed epoch,
        uint256 ticketPrice,
        uint256 totalOrderTicket,
        uint256 totalBearTicket,
        uint256 totalBullTicket,
        uint256 tickets
    );
    event OrderBear(
        address indexed sender,
        uint256 indexed epoch,
        uint256 ticketPrice,
        uint256 totalOrderTicket,
        uint256 totalBearTicket,
        uint256 totalBullTicket,
        uint256 tickets
    );
    event Claim(address indexed sender, uint256 indexed epoch, uint256 amount);

    function ticketPrice() public pure virtual returns (uint256);

    function pay(address player, uint256 amount) internal virtual;

    /// No constructor runs where the sandbox puts the code. Whoever opens the game finds some rounds played.
    function open() public virtual {
        require(first == 0, "Game: open");
        first = (block.timestamp / SPAN - 41) * SPAN;
    }

    // For journeys.

    function time() public view returns (uint256) {
        return uint256(int256(block.timestamp) + ahead);
    }

    function turnClock(uint256 time_) external {
        ahead = int256(time_) - int256(block.timestamp);
    }

    /// `delay`: seconds from the close until the oracle answers.
    function decide(uint256 epoch, int256 change, uint256 delay) external {
        endings[epoch] = Ending(true, change, delay);
    }

    // The rounds.

    function currentEpoch() public view returns (uint256) {
        return (time() - first) / SPAN + 1;
    }

    /// With ten decimals, as an oracle gives it.
    function priceAt(uint256 time_) public pure returns (int256) {
        return 640e10 + wave(time_, 12, 1e10) + wave(time_, 90, 3e10) + wave(time_, 1200, 20e10);
    }

    function prices(uint256 from, uint256 step, uint256 count) external pure returns (int256[] memory found) {
        found = new int256[](count);
        for (uint256 at = 0; at < count; at++) found[at] = priceAt(from + at * step);
    }

    function wave(uint256 time_, uint256 length, int256 height) private pure returns (int256) {
        int256 before = chance(time_ / length, length, height);
        int256 behind = chance(time_ / length + 1, length, height);
        return before + (behind - before) * int256(time_ % length) / int256(length);
    }

    function chance(uint256 number, uint256 salt, int256 height) private pure returns (int256) {
        return int256(uint256(keccak256(abi.encode(number, salt))) % uint256(2 * height)) - height;
    }

    /// The other players buy little by little, until the orders end.
    function others(uint256 epoch, uint256 side, uint256 elapsed) private view returns (uint256) {
        uint256 wanted = uint256(12 + chance(epoch, uint160(address(this)) + side, 8));
        return elapsed < orderSeconds ? wanted * elapsed / orderSeconds : wanted;
    }

    function facts(uint256 epoch) internal view returns (Facts memory round) {
        if (epoch == 0 || epoch > currentEpoch()) return round;
        round.start = first + (epoch - 1) * SPAN;
        round.cycle = (epoch - 1) / CYCLE + 1;
        uint256 elapsed = time() - round.start;
        Sold storage bought = sold[epoch];
        round.bulls = bought.bulls + others(epoch, 0, elapsed);
        round.bears = bought.bears + others(epoch, 1, elapsed);
        round.bullUsers = bought.bullUsers + others(epoch, 0, elapsed) / 3;
        round.bearUsers = bought.bearUsers + others(epoch, 1, elapsed) / 3;
        if (elapsed < SPAN - lockSeconds) return round;

        Ending storage ending = endings[epoch];
        round.oracle.lockOracleId = 2 * epoch;
        round.lockPrice = priceAt(round.start + SPAN - lockSeconds);
        if (elapsed < SPAN + (ending.isDecided ? ending.delay : 3)) return round;

        round.oracle.oracleCalled = true;
        round.oracle.closeOracleId = 2 * epoch + 1;
        round.closePrice = ending.isDecided ? round.lockPrice + ending.change : priceAt(round.start + SPAN);
        if (round.closePrice == round.lockPrice) return round;
        round.base = (round.closePrice > round.lockPrice ? round.bulls : round.bears) * ticketPrice();
        round.reward = (round.bulls + round.bears) * ticketPrice() * (10_000 - treasuryFee) / 10_000;
    }

    function cycles(uint256 cycle) external view returns (Cycle memory) {
        uint256 start = first + (cycle - 1) * CYCLE * SPAN;
        return Cycle(start, start + CYCLE * SPAN, (cycle - 1) * CYCLE + 1, cycle * CYCLE, 100e18, CYCLE * 100e18);
    }

    // The players.

    function order(uint256 epoch, uint256 tickets, bool isBull) internal {
        require(epoch == currentEpoch(), "Game: round");
        require(time() < first + (epoch - 1) * SPAN + orderSeconds, "Game: too late");
        Entry storage entry = ledger[epoch][msg.sender];
        Sold storage bought = sold[epoch];
        entry.ticketPrice = ticketPrice();
        if (isBull) {
            if (entry.bullCounter == 0) bought.bullUsers++;
            entry.bullCounter += tickets;
            bought.bulls += tickets;
        } else {
            if (entry.bearCounter == 0) bought.bearUsers++;
            entry.bearCounter += tickets;
            bought.bears += tickets;
        }
        require(tickets > 0 && entry.bullCounter <= maxTicketAmount && entry.bearCounter <= maxTicketAmount, "Game: tickets");
        entry.isMiner = entry.bullCounter >= minTicketMiner && entry.bearCounter >= minTicketMiner;
        entry.isBullTrader = !entry.isMiner && entry.bullCounter >= minTicketTrader;
        entry.isBearTrader = !entry.isMiner && entry.bearCounter >= minTicketTrader;

        Facts memory round = facts(epoch);
        uint256 total = entry.bullCounter + entry.bearCounter;
        if (isBull) emit OrderBull(msg.sender, epoch, ticketPrice(), total, round.bears, round.bulls, tickets);
        else emit OrderBear(msg.sender, epoch, ticketPrice(), total, round.bears, round.bulls, tickets);
    }

    /// `position`: 0 for those who bet on a rise, 1 for the others.
    function claimable(uint256 epoch, address user, uint8 position) public view returns (bool) {
        Entry storage entry = ledger[epoch][user];
        Facts memory round = facts(epoch);
        bool hasRisen = round.closePrice > round.lockPrice;
        uint256 tickets = hasRisen ? entry.bullCounter : entry.bearCounter;
        return round.base > 0 && tickets > 0 && !entry.claimed && hasRisen == (position == 0);
    }

    function refundable(uint256 epoch, address user) public view returns (bool) {
        Entry storage entry = ledger[epoch][user];
        Facts memory round = facts(epoch);
        if (entry.claimed || entry.bullCounter + entry.bearCounter == 0) return false;
        if (round.oracle.oracleCalled) return round.base == 0;
        return time() > round.start + SPAN + bufferSeconds;
    }

    function claim(uint256[] calldata epochs) external {
        uint256 sum;
        for (uint256 at = 0; at < epochs.length; at++) {
            uint256 epoch = epochs[at];
            Entry storage entry = ledger[epoch][msg.sender];
            uint256 amount = (entry.bullCounter + entry.bearCounter) * entry.ticketPrice;
            if (!refundable(epoch, msg.sender)) {
                Facts memory round = facts(epoch);
                bool hasRisen = round.closePrice > round.lockPrice;
                require(claimable(epoch, msg.sender, hasRisen ? 0 : 1), "Game: nothing to claim");
                uint256 stake = (hasRisen ? entry.bullCounter : entry.bearCounter) * entry.ticketPrice;
                amount = stake * round.reward / round.base;
                treasuryAmount += amount * treasuryFee / (10_000 - treasuryFee);
            }
            entry.claimed = true;
            sum += amount;
            emit Claim(msg.sender, epoch, amount);
        }
        pay(msg.sender, sum);
    }
}

/// Sells its tickets for the chain's coin.
contract CoinGame is Game {
    struct Times {
        uint256 startTimestamp;
        uint256 lockTimestamp;
        uint256 closeTimestamp;
    }

    struct Extra {
        uint256 waitingLockTimestamp;
    }

    struct Round {
        uint256 epoch;
        int256 lockPrice;
        int256 closePrice;
        uint256 ticketPrice;
        uint256 bullCounter;
        uint256 bearCounter;
        uint256 rewardBaseCalAmount;
        uint256 rewardAmount;
        uint256 userBullCounter;
        uint256 userBearCounter;
        Times timeRoundInfo;
        Oracle oracleInfo;
        uint256 cycle;
        Extra extraData;
    }

    function ticketPrice() public pure override returns (uint256) {
        return 0.1 ether;
    }

    function rounds(uint256 epoch) external view returns (Round memory round) {
        Facts memory known = facts(epoch);
        if (known.start == 0) return round;
        round.epoch = epoch;
        (round.lockPrice, round.closePrice, round.ticketPrice) = (known.lockPrice, known.closePrice, ticketPrice());
        (round.bullCounter, round.bearCounter) = (known.bulls, known.bears);
        (round.rewardBaseCalAmount, round.rewardAmount) = (known.base, known.reward);
        (round.userBullCounter, round.userBearCounter) = (known.bullUsers, known.bearUsers);
        round.timeRoundInfo = Times(known.start, known.start + SPAN - lockSeconds, known.start + SPAN);
        (round.oracleInfo, round.cycle) = (known.oracle, known.cycle);
        round.extraData = Extra(known.start + orderSeconds);
    }

    function orderBull(uint256 epoch, uint256 ticketAmount) external payable {
        require(msg.value == ticketAmount * ticketPrice(), "Game: price");
        order(epoch, ticketAmount, true);
    }

    function orderBear(uint256 epoch, uint256 ticketAmount) external payable {
        require(msg.value == ticketAmount * ticketPrice(), "Game: price");
        order(epoch, ticketAmount, false);
    }

    function pay(address player, uint256 amount) internal override {
        payable(player).transfer(amount);
    }
}

/// Sells its tickets for the game's own token.
contract TokenGame is Game {
    Token public constant token = Token(0x5600000000000000000000000000000000000002);

    struct Times {
        uint256 startTimestamp;
        uint256 waitingLockTimestamp;
        uint256 lockTimestamp;
        uint256 closeTimestamp;
    }

    struct Round {
        uint256 epoch;
        int256 lockPrice;
        int256 closePrice;
        uint256 ticketPrice;
        uint256 bullCounter;
        uint256 bearCounter;
        uint256 rewardBaseCalAmount;
        uint256 rewardAmount;
        uint256 userBullCounter;
        uint256 userBearCounter;
        Times timeRoundInfo;
        Oracle oracleInfo;
        uint256 cycle;
        uint256 maxClaimMintRound;
    }

    function open() public override {
        super.open();
        token.mint(address(this), 1e9 ether);
    }

    function ticketPrice() public pure override returns (uint256) {
        return 10 ether;
    }

    function rounds(uint256 epoch) external view returns (Round memory round) {
        Facts memory known = facts(epoch);
        if (known.start == 0) return round;
        round.epoch = epoch;
        (round.lockPrice, round.closePrice, round.ticketPrice) = (known.lockPrice, known.closePrice, ticketPrice());
        (round.bullCounter, round.bearCounter) = (known.bulls, known.bears);
        (round.rewardBaseCalAmount, round.rewardAmount) = (known.base, known.reward);
        (round.userBullCounter, round.userBearCounter) = (known.bullUsers, known.bearUsers);
        round.timeRoundInfo = Times(
            known.start, known.start + orderSeconds, known.start + SPAN - lockSeconds, known.start + SPAN
        );
        (round.oracleInfo, round.cycle) = (known.oracle, known.cycle);
        round.maxClaimMintRound = maxClaimMintRound;
    }

    function orderBull(uint256 epoch, uint256 ticketAmount) external {
        token.transferFrom(msg.sender, address(this), ticketAmount * ticketPrice());
        order(epoch, ticketAmount, true);
    }

    function orderBear(uint256 epoch, uint256 ticketAmount) external {
        token.transferFrom(msg.sender, address(this), ticketAmount * ticketPrice());
        order(epoch, ticketAmount, false);
    }

    function pay(address player, uint256 amount) internal override {
        token.transfer(player, amount);
    }
}
