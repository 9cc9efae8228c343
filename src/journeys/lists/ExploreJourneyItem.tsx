import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { readNumber } from '../../core/lib/readValues';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppButton } from '../../ui/AppButton';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { plainText } from '../../ui/html/plainText';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { linesFor } from '../../ui/textScale';
import { JourneyCopyIcon } from './JourneyCopyIcon';
import { MultiImageContainer } from './MultiImageContainer';

/** A journey to join, as the search reports it. */
export interface JourneySummary {
  journeyId: number;
  journeyName: string;
  journeyDescription?: string;
  journeyImageUrlList?: string[];
  durationDays?: number;
  elementsCount?: number | null;
  skillCount?: number;
  learnersCount?: number;
  isEnrolled?: boolean;
}

interface ExploreJourneyItemProps {
  journey: JourneySummary;
  isSending: boolean;
  enrollNowOnPress: () => void;
  journeyOnPress: () => void;
}

const counted = (count: number, one: string, many: string) => `${count} ${fillTerms(count > 1 ? many : one)}`;

export const ExploreJourneyItem = memo(function ExploreJourneyItem(props: ExploreJourneyItemProps) {
  const { journey, isSending, enrollNowOnPress, journeyOnPress } = props;
  const { common, module, terms } = CurrentLanguage.Language;
  const { isEnrolled = false } = journey;
  const durationDays = readNumber(journey.durationDays, 0);
  const skillCount = readNumber(journey.skillCount, 0);
  const learnersCount = readNumber(journey.learnersCount, 0);
  const skills =
    skillCount > 0 ? `${counted(skillCount, common.conditionalSkill, common.conditionalSkills)}   |   ` : '';
  return (
    <Touchable onPress={journeyOnPress} accessibilityLabel={journey.journeyName} style={styles.card}>
      <View style={styles.pictures}>
        <MultiImageContainer images={journey.journeyImageUrlList} />
      </View>
      <View style={styles.content}>
        <View style={styles.line}>
          <AppText type={TextType.MSEMIBOLD} numberOfLines={linesFor(1)} style={styles.name}>
            {journey.journeyName}
          </AppText>
          <JourneyCopyIcon journeyId={journey.journeyId} />
        </View>
        <AppText type={TextType.SNORMAL} numberOfLines={3} style={styles.text}>
          {plainText(journey.journeyDescription)}
        </AppText>
        <View style={styles.line}>
          <AppTag
            text={counted(durationDays, common.dayText, common.daysText)}
            textType={TextType.XSMEDIUM}
            ctrStyle={styles.duration}
          />
          {journey.elementsCount != null && (
            <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.elements}>
              {counted(journey.elementsCount, common.elementText, common.elementsText)}
            </AppText>
          )}
        </View>
        <AppText type={TextType.XSNORMAL} numberOfLines={linesFor(1)} style={styles.text}>
          {`${skills}${fillTerms(common.enrolledCount, { count: counted(learnersCount, terms.learner, terms.learners) })}`}
        </AppText>
        <AppButton
          buttonNeutral
          title={isEnrolled ? common.enrolledText : module.enrollNow}
          subject={journey.journeyName}
          textType={TextType.SBOLD}
          disabled={isEnrolled || isSending}
          showSpinner={isSending}
          onPress={enrollNowOnPress}
          touchableStyle={styles.buttonArea}
          containerStyle={styles.button}
        />
      </View>
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    ...raisedCard,
    flexDirection: 'row',
    gap: 12,
    minHeight: 170,
    marginHorizontal: 16,
    marginTop: 12,
    padding: 10,
  },
  pictures: { width: '32%' },
  content: { flex: 1, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { flex: 1, color: Theme.BLACK },
  text: { color: Theme.TEXTCOLORTWO },
  duration: { paddingVertical: 2, paddingHorizontal: 8, backgroundColor: Theme.TEXTCOLOR },
  elements: { flexShrink: 1, color: Theme.LINK_BLUE, textDecorationLine: 'underline' },
  buttonArea: { alignSelf: 'flex-end', marginTop: 'auto' },
  button: { minWidth: 110, height: 30, paddingHorizontal: 10, elevation: 0, shadowOpacity: 0 },
});
