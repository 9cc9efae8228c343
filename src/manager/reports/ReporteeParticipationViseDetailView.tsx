import { useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { dayjs } from '../../core/dates/dayjs';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type SvgAsset, SvgAssets } from '../../core/theme/SvgAssets';
import { dateText } from '../../models/dateText';
import { useHeaderSearch } from '../../shell/navigation/headers/useHeaderSearch';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { usePagedList } from '../../ui/lists/usePagedList';
import { AppImage } from '../../ui/pictures/AppImage';
import { LazySVGView } from '../../ui/pictures/LazySVGView';
import { hasLargeTexts } from '../../ui/textScale';
import { orShowFailure } from './orShowFailure';
import { lastMonth, RangeSelectionView } from './RangeSelectionView';
import { PersonHeading, ReporteeList } from './ReporteeList';
import { getLoginAnalyticsByUser, type Participant, PEOPLE_ON_A_PAGE } from './requests';

const keyOf = ({ userId }: Participant) => String(userId);

interface FigureProps {
  picture?: SvgAsset;
  text: string;
}

const Figure = ({ picture, text }: FigureProps) => (
  <View style={styles.figure}>
    {picture ? (
      <LazySVGView source={picture} width={20} height={20} />
    ) : (
      <AppImage
        fontIcon
        renderOnlyIcon
        source={ImageAssets.time2SVG}
        size={20}
        tintColor={CurrentTheme.Theme.PRIMARYCOLOR}
      />
    )}
    <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.text}>
      {text}
    </AppText>
  </View>
);

function Visits({ person }: { person: Participant }) {
  const { appcount, webcount, timeSpent, lastLoginTime } = person;
  const { common, peopleAnalytics } = CurrentLanguage.Language;
  const logins = (text: string, itemCount: number) =>
    fillTerms(text, { itemCount, login: itemCount === 1 ? common.login : common.logins });
  const lastLogin = dateText(lastLoginTime, "DD MMM' YY", '-');
  // With large text, there is no room for the last login beside the name.
  const isLarge = hasLargeTexts();
  const login = (
    <AppText type={TextType.XSNORMAL} numberOfLines={1} style={styles.text}>
      {`${peopleAnalytics.lastLogin} ${lastLogin}`}
    </AppText>
  );
  return (
    <>
      <View style={styles.line}>
        <PersonHeading name={person.userFullName} userName={person.userName} />
        {!isLarge && login}
      </View>
      {isLarge && login}
      <View style={styles.figures}>
        <Figure picture={SvgAssets.appView} text={logins(peopleAnalytics.appLogins, appcount)} />
        <View style={styles.dot} />
        <Figure picture={SvgAssets.webView} text={logins(peopleAnalytics.webLogins, webcount)} />
        <View style={styles.dot} />
        <Figure text={timeSpent > 0 ? dayjs.duration(timeSpent, 'minutes').humanize() : '0'} />
      </View>
    </>
  );
}

const drawVisits = (person: Participant) => <Visits person={person} />;

/** How often and how long a manager's people have been in the app within a period. */
export function ReporteeParticipationViseDetailView(props: ScreenProps<'REPORTEE_PARTICIPATION_VIEW'>) {
  const { navigation, route } = props;
  const { managerTypeId = -1 } = route.params ?? {};
  const { searchLearner, participationRatio, alert } = CurrentLanguage.Language.peopleAnalytics;
  const [period, setPeriod] = useState(lastMonth);
  const { searchText } = useHeaderSearch(navigation, {
    placeholderText: fillTerms(searchLearner),
    title: participationRatio,
    isSubmitted: true,
  });
  const list = usePagedList<Participant>({
    key: ['participation', AppHelper.getAppUser().userId, managerTypeId, period, searchText.toLowerCase()],
    pageSize: PEOPLE_ON_A_PAGE,
    loadPage: ({ offset }) =>
      orShowFailure(
        getLoginAnalyticsByUser({ managerTypeId }, period, { offset, searchText }),
        alert.failedLoadingLearners,
      ),
    getId: keyOf,
  });
  return (
    <View style={styles.screen}>
      <RangeSelectionView period={period} onChange={setPeriod} />
      <ReporteeList list={list} keyExtractor={keyOf} renderCard={drawVisits} />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  figures: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 8, rowGap: 4 },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  dot: { width: 4, height: 4, borderRadius: 2, backgroundColor: Theme.SILVER },
});
