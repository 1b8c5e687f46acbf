import { SSafeAreaView, SScrollView } from "~/components/containers";
import { StatusBarVYN } from "~/components/StatusBarVYN";
import { createStyles } from "~/components/styles";
import { BalanceAccount } from "../wallets/BalanceAccount";

/** The Wallet tab. */
export default function NewDashBoardScreen() {
  return (
    <SSafeAreaView edges={["top"]} marginBottom={0}>
      <StatusBarVYN />
      <SScrollView contentContainerStyle={styles.body}>
        <BalanceAccount type="dashboard" />
      </SScrollView>
    </SSafeAreaView>
  );
}

const styles = createStyles({ body: { padding: 16 } });
