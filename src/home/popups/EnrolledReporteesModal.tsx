import type { Ref } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { ColorHelper } from '../../core/theme/ColorHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { IndicatorSize, LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { usePagedList } from '../../ui/lists/usePagedList';
import { textScale } from '../../ui/textScale';
import { getDayText } from './getDayText';
import { PopupBox } from './PopupBox';
import { getReporteesMappedOn, REPORTEES_ON_A_PAGE, type Reportee } from './requests';

export interface EnrolledReporteesModalProps {
  forwardedRef: Ref<ModalBoxHandle>;
  /** Called when the user closes the pop-up. */
  onClose: () => void;
  /** Called when the pop-up has faded out. */
  onClosed?: () => void;
  /** `mappedOn` is the day on which the people joined the team; `title` replaces the usual title. */
  eventData?: { mappedOn?: string; title?: string } | null;
  backButtonClose?: boolean;
}

interface RowProps {
  userName: string;
  userFullName: string;
  type?: TextType;
}

const ReporteeRowItem = ({ userName, userFullName, type = TextType.SMEDIUM }: RowProps) => (
  <View style={[styles.row, type === TextType.SBOLD && styles.head]}>
    <AppText type={type} numberOfLines={2} style={[styles.cell, styles.id]}>
      {userName}
    </AppText>
    <AppText type={type} numberOfLines={2} style={[styles.cell, styles.name]}>
      {userFullName}
    </AppText>
  </View>
);

const keyOf = ({ userName }: Reportee) => userName;
const draw = ({ item }: { item: Reportee }) => <ReporteeRowItem {...item} />;

function Reportees({ mappedOn }: { mappedOn: string }) {
  const { common, module, peopleAnalytics } = CurrentLanguage.Language;
  const reportees = usePagedList<Reportee>({
    key: ['reporteesMappedOn', AppHelper.getAppUser()?.userId, mappedOn],
    loadPage: ({ offset }) => getReporteesMappedOn(mappedOn, offset),
    pageSize: REPORTEES_ON_A_PAGE,
    getId: keyOf,
  });
  return (
    <DataFetchAndDisplayPattern
      {...reportees}
      showFetchingMessage={() => (
        <LoadingMask
          size={IndicatorSize.SMALL}
          text={common.fetchingView.loadingText}
          textType={TextType.BOLD}
          style={styles.loading}
        />
      )}
      showEmptyData={() => <AppText style={styles.empty}>{module.noReporteesFound}</AppText>}
      showData={() => (
        <View style={styles.table}>
          <ReporteeRowItem
            type={TextType.SBOLD}
            userName={peopleAnalytics.userId}
            userFullName={peopleAnalytics.userName}
          />
          <List
            {...reportees}
            refresh={undefined}
            bounces={false}
            showsVerticalScrollIndicator={false}
            keyExtractor={keyOf}
            renderItem={draw}
          />
        </View>
      )}
    />
  );
}

/** Shows managers who has newly joined their team. */
export function EnrolledReporteesModal(props: EnrolledReporteesModalProps) {
  const { forwardedRef, onClose, onClosed, eventData, backButtonClose = true } = props;
  const { common, peopleAnalytics } = CurrentLanguage.Language;
  const mappedOn = eventData?.mappedOn ?? '';
  const title =
    eventData?.title || fillTerms(peopleAnalytics.enrolledReportees, { date: getDayText(mappedOn) });
  return (
    <PopupBox
      forwardedRef={forwardedRef}
      onDismiss={onClose}
      onClosed={onClosed}
      backButtonClose={backButtonClose}
      backdropColor={CurrentTheme.Theme.BLACK}
      style={styles.box}
    >
      <AppText type={TextType.SBOLD} numberOfLines={2} accessibilityRole="header" style={styles.title}>
        {title}
      </AppText>
      <View style={styles.body}>{eventData && <Reportees mappedOn={mappedOn} />}</View>
      <View style={styles.close}>
        <BoxButton title={common.closeText} onPress={onClose} testID="enrolled-reportees-close" />
      </View>
    </PopupBox>
  );
}

const { Theme } = CurrentTheme;
const LINE = { borderColor: Theme.BORDER2 };

const styles = AppStyleSheet.create({
  box: { width: '90%', maxWidth: 560, height: '85%', padding: 16, borderRadius: 12 },
  title: { marginBottom: 12, color: Theme.TEXTCOLOR },
  body: { flex: 1 },
  loading: { backgroundColor: Theme.TRANSPARENT },
  empty: { flex: 1, padding: 24, textAlign: 'center', color: Theme.TEXTCOLOR },
  table: { flex: 1 },
  row: {
    flexDirection: 'row',
    minHeight: 45,
    borderBottomWidth: 1,
    borderStartWidth: 1,
    borderEndWidth: 1,
    ...LINE,
  },
  head: {
    borderTopWidth: 1,
    backgroundColor: ColorHelper(Theme.PRIMARYCOLOR)
      .alpha(10 / 255)
      .css(),
  },
  cell: { alignSelf: 'center', paddingHorizontal: 12, color: Theme.TEXTCOLOR },
  id: { width: '30%' },
  name: { width: '70%' },
  close: {
    flexDirection: 'row',
    alignSelf: 'flex-end',
    width: 120 * textScale(),
    maxWidth: '100%',
    marginTop: 12,
  },
});
