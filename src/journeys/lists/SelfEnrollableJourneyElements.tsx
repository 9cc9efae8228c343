import { useEffect, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Module } from '../../models/module/Module';
import { replaceCurrentScreenWithHomeView } from '../../shell/navigation/NavigationHelper';
import type { ScreenProps } from '../../shell/registry';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { List } from '../../ui/lists/List';
import { useGone } from '../../ui/lists/useGone';
import { useLoad } from '../../ui/lists/useLoad';
import { AppImage } from '../../ui/pictures/AppImage';
import { useBackPress } from '../../ui/useBackPress';
import { getJourneyElements } from '../requests';
import { JourneyElementItem } from './JourneyElementItem';
import { getSortedElements } from './orderElements';
import { useEnrolment } from './useEnrolment';

function Legend() {
  return (
    <View style={styles.legend}>
      {Object.values(Module.ModuleTypes)
        .map((type) => ({ type, text: Module.getModuleTextByType(type) }))
        .filter(({ text }) => text !== '')
        .map(({ type, text }) => (
          <View key={type} style={styles.kind}>
            <AppImage
              fontIcon
              renderOnlyIcon
              source={ImageAssets.radioSelectedSVG}
              size={16}
              tintColor={Module.getModuleBackgroundColorByType(type)}
            />
            <AppText type={TextType.XSTHIN} style={styles.text}>
              {text}
            </AppText>
          </View>
        ))}
    </View>
  );
}

/** What is in a journey, for learners who are thinking about joining it. */
export function SelfEnrollableJourneyElements({
  navigation,
  route,
}: ScreenProps<'SELF_ENROLABLE_JOURNEY_ELEMENTS'>) {
  const { journey, isDeepLinking = false } = route.params!;
  const { journeyId, journeyName, elementsCount } = journey.item;
  const [isEnrolled, setEnrolled] = useState(journey.item.isEnrolled ?? false);
  const { common, journey: texts, module } = CurrentLanguage.Language;
  const load = useLoad({
    key: ['journeyElements', journeyId],
    load: async () => getSortedElements(await getJourneyElements(journeyId)),
  });
  const enrolment = useEnrolment((joinedId) => {
    if (joinedId === journeyId) setEnrolled(true);
  });
  const isSending = enrolment.isSending(journeyId);
  // A journey that was joined isn't gone. If the list were notified, it would reload, and a server that lags
  // behind would offer the journey again.
  useGone(isEnrolled || isSending ? { ...load, error: undefined } : load);

  // biome-ignore lint/correctness/useExhaustiveDependencies: sets up the header once
  useEffect(() => {
    const count = elementsCount == null ? '' : ` - ${elementsCount} ${common.elementsText}`;
    const title = `${texts.journeyStructureOf} ${journeyName}${count}`;
    navigation.setParams({ title });
  }, []);
  useBackPress(() => {
    replaceCurrentScreenWithHomeView(navigation);
    return true;
  }, isDeepLinking);

  return (
    <View style={styles.fill}>
      <View style={styles.fill}>
        <DataFetchAndDisplayPattern
          {...load}
          // "Not available" would seem to mean the journey, which can still be joined.
          error={undefined}
          showData={() => (
            <List
              items={load.data ?? []}
              keyExtractor={({ orderNo }) => String(orderNo)}
              contentContainerStyle={styles.rows}
              renderItem={({ item, index }) => <JourneyElementItem module={item} isFirst={index === 0} />}
            />
          )}
        />
      </View>
      <Legend />
      <BottomBar isBare isLast>
        <AppButton
          buttonNeutral
          title={isEnrolled ? common.enrolledText : module.enrollNow}
          textType={TextType.BOLD}
          disabled={isEnrolled || isSending}
          showSpinner={isSending}
          onPress={() => enrolment.ask(journey.item)}
          touchableStyle={styles.square}
          containerStyle={[styles.square, styles.button]}
        />
      </BottomBar>
      {enrolment.box}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  fill: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  rows: { padding: 15 },
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: 12,
    rowGap: 4,
    padding: 12,
    borderTopWidth: 1,
    borderTopColor: Theme.GREY2,
  },
  kind: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { color: Theme.TEXTCOLOR },
  square: { borderRadius: 0 },
  button: { height: 46 },
});
