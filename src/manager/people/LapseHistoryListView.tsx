import { useEffect, useRef, useState } from 'react';
import { SectionList, View } from 'react-native';
import { DateFormatHelper } from '../../core/dates/DateFormatHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { DynamicHeightModalView } from '../../ui/dialogs/DynamicHeightModalView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { scrollsToTop } from '../../ui/lists/scrollsToTop';
import { useLoad } from '../../ui/lists/useLoad';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { linesFor } from '../../ui/textScale';
import { useInsets } from '../../ui/useInsets';
import { useSidePadding } from '../../ui/useSidePadding';
import { GradientBar } from '../GradientBar';
import { getLapseData, type Lapse } from '../getLapseData';
import { LapseAlertsAPIHelper } from '../LapseAlertsAPIHelper';

/** Delivery defects day by day, each with what to do better. */
export function LapseHistoryListView() {
  const details = useRef<ModalBoxHandle>(null);
  const { bottom } = useInsets();
  const sidePadding = useSidePadding();
  const [opened, setOpened] = useState<Lapse>();
  const history = useLoad({
    key: ['lapseHistory'],
    load: async () => getLapseData(await LapseAlertsAPIHelper.getAlertByUserName()),
  });
  const days = history.data;
  useEffect(() => {
    // A failure doesn't matter: the next visit sends the same lapses again.
    if (days?.length)
      LapseAlertsAPIHelper.trackNotifications(days.flatMap(({ data }) => data)).catch(() => {});
  }, [days]);

  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...history}
        showData={() => (
          <SectionList
            sections={days ?? []}
            keyExtractor={({ dateWithType }) => dateWithType}
            showsVerticalScrollIndicator={false}
            scrollsToTop={scrollsToTop()}
            contentContainerStyle={styles.list}
            renderSectionHeader={({ section }) => (
              <GradientBar style={styles.day}>
                <AppText accessibilityRole="header" style={styles.onBar}>
                  {DateFormatHelper.formatDate(Number(section.title), "DD MMM' YYYY")}
                </AppText>
              </GradientBar>
            )}
            renderItem={({ item }) => (
              <Touchable
                onPress={() => {
                  setOpened(item);
                  details.current?.open();
                }}
              >
                <View style={styles.row}>
                  <AppText numberOfLines={linesFor(1)} style={styles.time}>
                    {DateFormatHelper.formatDate(item.dateAndTimeOfLapse, 'h:mm a')}
                  </AppText>
                  <AppText style={styles.title}>{item.title}</AppText>
                  <AppImage
                    fontIcon
                    directionSense
                    source={ImageAssets.rightArrowSVG}
                    size={14}
                    tintColor={Theme.TEXTCOLOR}
                  />
                </View>
              </Touchable>
            )}
          />
        )}
      />
      <DynamicHeightModalView
        forwardedRef={details}
        modalProps={{ backdropOpacity: 0.5, swipeToClose: true }}
        modalStyle={styles.sheet}
        innerContainerStyle={[styles.card, { paddingBottom: bottom + 16, ...sidePadding }]}
        renderHeader={() => (
          <GradientBar style={styles.head}>
            <AppText accessibilityRole="header" style={styles.onBar}>
              {CurrentLanguage.Language.common.alert.defectDescriptionText}
            </AppText>
            <AppImage
              fontIcon
              source={ImageAssets.cancelSVG}
              size={16}
              tintColor={Theme.WHITE}
              accessibilityLabel={CurrentLanguage.Language.common.closeText}
              touchBounds={{ top: 14, bottom: 14, left: 14, right: 14 }}
              onPress={() => details.current?.close()}
            />
          </GradientBar>
        )}
      >
        <AppText type={TextType.SEMIBOLD} style={styles.details}>
          {`${opened?.title} : `}
          <AppText style={styles.advice}>{opened?.description}</AppText>
        </AppText>
      </DynamicHeightModalView>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  list: { padding: 16 },
  onBar: { color: Theme.WHITE },
  day: { height: 32, borderRadius: 3, justifyContent: 'center', paddingHorizontal: 8 },
  row: { flexDirection: 'row', alignItems: 'center', marginVertical: 10, paddingHorizontal: 8, gap: 8 },
  time: { flex: 1 },
  title: { flex: 2 },
  sheet: { maxWidth: '100%' },
  card: {
    width: '100%',
    marginBottom: 0,
    padding: 0,
    borderRadius: 0,
    borderTopStartRadius: 0,
    borderTopEndRadius: 0,
  },
  head: {
    height: 41,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  details: { paddingHorizontal: 16, paddingVertical: 8 },
  advice: { color: Theme.NEUTRALCOLOR },
});
