import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_FONT_ICON_SIZE } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import type { ScreenProps } from '../../shell/registry';
import { AppDropdown } from '../../ui/AppDropdown';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { LeaderBoardLogsPlaceHolder } from '../../ui/lists/placeholders/LeaderBoardLogsPlaceHolder';
import { useLoad } from '../../ui/lists/useLoad';
import { useRefreshEvents } from '../../ui/lists/useRefreshEvents';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { RechargeAmountModal } from '../RechargeAmountModal';
import { changeBalance } from '../useWalletBalance';
import { Coins } from './Coins';
import { getLearnerWalletHighlights, getMonthlyLearningWalletReport } from './requests';
import { WalletTransactionItem } from './WalletTransactionItem';
import { currentMonth, getMonthsBetweenFromDates } from './walletMonths';

const PLACEHOLDER_ROWS = 8;

const MyWalletViewPlaceHolder = () => (
  <View style={styles.placeholder}>
    {Array.from({ length: PLACEHOLDER_ROWS }, (_, index) => (
      <LeaderBoardLogsPlaceHolder key={index} />
    ))}
  </View>
);

/** The learner's coins: how many there are, what they were spent on, and a way to buy more. */
export function MyWalletView({ navigation }: ScreenProps<'MY_WALLET_VIEW'>) {
  const [chosenMonth, setChosenMonth] = useState<string | null>(null);
  const monthList = useRef<ModalBoxHandle>(null);
  const recharge = useRef<ModalBoxHandle>(null);
  const { common, wallet } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;

  useEffect(() => OrientationHelper.holdOrientation(OrientationHelper.OrientationStates.PORTRAIT), []);

  const highlights = useLoad({
    key: ['walletHighlights'],
    load: async () => {
      const reply = await getLearnerWalletHighlights();
      changeBalance(reply.closingBalance);
      return reply;
    },
  });
  const months = getMonthsBetweenFromDates(highlights.data?.firstTransactionDate);
  const month = months.find(({ id }) => id === chosenMonth) ?? months.at(-1) ?? currentMonth();
  const report = useLoad({
    key: ['walletReport', month.id],
    load: () => getMonthlyLearningWalletReport(month),
  });
  const reload = () => {
    void report.refresh();
    return highlights.refresh();
  };
  const refresh = () => {
    setChosenMonth(null);
    reload();
  };
  // Coins are spent, given back and earned with modules, which may open over this screen.
  useRefreshEvents(['refreshLearningProgressWidget'], reload);

  const showWallet = () => (
    <>
      <View style={styles.top}>
        <View style={styles.balance}>
          <AppText type={TextType.SNORMAL} style={styles.onTop}>
            {wallet.walletBalance}
          </AppText>
          <Coins amount={highlights.data!.closingBalance} type={TextType.XXLSEMIBOLD} color={Theme.WHITE} />
        </View>
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.walletBalance}
          size={EMPTY_VIEW_FONT_ICON_SIZE}
          tintColor={Theme.WHITE}
        />
      </View>
      <View style={styles.spend}>
        <View style={styles.balance}>
          <AppText type={TextType.XSNORMAL} style={styles.label}>
            {wallet.totalWalletSpend}
          </AppText>
          <Coins amount={highlights.data!.debit} type={TextType.BOLD} color={Theme.TEXTCOLOR} />
        </View>
        {AppHelper.getAppUser().getLearningWalletConfig.selfRechargeAllowed === true && (
          <View style={styles.recharge}>
            <BoxButton
              title={wallet.rechargeText}
              onPress={() => recharge.current?.open()}
              testID="wallet-recharge"
            />
          </View>
        )}
      </View>
      <View style={styles.titleRow}>
        <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
          {wallet.walletTransactionsText}
        </AppText>
        {months.length > 0 && (
          <Touchable
            onPress={() => monthList.current?.open()}
            accessibilityLabel={`${wallet.selectMonth}: ${month.display}`}
            style={styles.month}
            testID="wallet-month"
          >
            <AppText type={TextType.SSEMIBOLD} style={styles.monthText}>
              {month.display}
            </AppText>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.downArrowSVG}
              size={16}
              tintColor={Theme.PRIMARYCOLOR}
            />
          </Touchable>
        )}
      </View>
      <DataFetchAndDisplayPattern
        {...report}
        refresh={refresh}
        showFetchingMessage={() => <MyWalletViewPlaceHolder />}
        showEmptyData={() => (
          <AppEmptyDataView
            fontIcon
            icon={ImageAssets.walletBalance}
            size={EMPTY_VIEW_FONT_ICON_SIZE}
            text={wallet.emptyView.noTransactionFound}
          />
        )}
        showData={() => (
          <List
            items={report.data!}
            keyExtractor={({ moduleId }, index) => `${moduleId}-${index}`}
            renderItem={({ item }) => <WalletTransactionItem transaction={item} />}
            refresh={refresh}
            isRefreshing={report.isRefreshing}
          />
        )}
      />
      <AppDropdown
        modalRef={monthList}
        title={common.dropdownSelectAnyone}
        data={months}
        activeId={month.id}
        backdropColor={Theme.BLACK}
        onItemSelect={({ id }) => {
          monthList.current?.close();
          setChosenMonth(id);
        }}
      />
      <RechargeAmountModal
        forwardedRef={recharge}
        close={() => recharge.current?.close()}
        onClosed={() => {}}
        onRedirect={(url, amount) => {
          recharge.current?.close();
          navigateToScreen(navigation, RouteNames.PAYMENT_GATEWAY_SCREEN, { url, amount, onGoBack: refresh });
        }}
      />
    </>
  );

  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...highlights}
        retry={reload}
        refresh={reload}
        showFetchingMessage={() => <MyWalletViewPlaceHolder />}
        showData={showWallet}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  placeholder: { marginHorizontal: 16 },
  top: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 24,
    paddingBottom: 56,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  balance: { gap: 4 },
  onTop: { color: Theme.WHITE },
  spend: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 72,
    paddingHorizontal: 16,
    marginTop: -36,
    marginHorizontal: 16,
    borderRadius: 12,
    backgroundColor: Theme.WHITE,
    shadowColor: Theme.SHADOW3,
    shadowOffset: { width: 0, height: 2 },
    shadowRadius: 6,
    shadowOpacity: 1,
    elevation: 3,
  },
  label: { color: Theme.TEXTCOLORTWO },
  recharge: { flexDirection: 'row', minWidth: 110 },
  titleRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 12,
    paddingHorizontal: 16,
    paddingTop: 16,
  },
  title: { flexGrow: 1, color: Theme.TEXTCOLOR },
  month: { flexDirection: 'row', alignItems: 'center', gap: 6, minHeight: 44 },
  monthText: { color: Theme.PRIMARYCOLOR },
});
