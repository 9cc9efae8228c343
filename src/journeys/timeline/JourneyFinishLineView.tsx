import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppText, TextType } from '../../ui/AppText';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import type { Journey } from '../Journey';
import { JourneyCompletionPointsModal } from '../JourneyCompletionPointsModal';
import { convertMinutesToHumanizeForm } from '../journeyTexts';
import { CardPointer } from './CardPointer';

const HEIGHT = 32;

interface JourneyFinishLineViewProps {
  completionPercentage?: number;
  /** Hours */
  learningHours?: number;
  moduleArtifactsLength?: number;
  skillCount?: number;
  isStandardJourney?: boolean;
  isStarted?: boolean;
  points?: number;
  journey?: Journey;
}

function percentageText(percentage: number): string {
  if (percentage >= 100) return '100';
  return percentage < 1 ? percentage.toFixed(1) : String(Math.round(percentage));
}

function finishLineMessage(props: JourneyFinishLineViewProps): string {
  const { completionPercentage = 0, learningHours = 0, moduleArtifactsLength = 0, skillCount = 0 } = props;
  const { adaptiveJourney, journey } = CurrentLanguage.Language;
  if (props.isStandardJourney) {
    return props.isStarted
      ? fillTerms(journey.completedShare, { share: `${Math.round(completionPercentage)}%` })
      : fillTerms(adaptiveJourney.yourJourneyNotStarted);
  }
  if (moduleArtifactsLength === 0) {
    const { startMessageMoreSkills, startMessageOneSkill } = adaptiveJourney;
    return fillTerms(skillCount > 1 ? startMessageMoreSkills : startMessageOneSkill, { skillCount });
  }
  if (completionPercentage === 0) return fillTerms(adaptiveJourney.zeroCompletionModules);
  const time = convertMinutesToHumanizeForm(learningHours * 60, false);
  return fillTerms(journey.completedShareAndTime, {
    share: `${percentageText(completionPercentage)}%`,
    time,
  });
}

function Points({ points, journey }: { points: number; journey: Journey | undefined }) {
  const box = useRef<ModalBoxHandle>(null);
  const { finishPoint, finishPoints } = CurrentLanguage.Language.journey;
  return (
    <>
      <Touchable onPress={() => box.current?.open()} style={styles.points}>
        <SVGView source={SvgAssets.pointsStar} width={18} height={18} />
        <AppText type={TextType.SEMIBOLD} style={styles.pointsText}>
          {fillTerms(points > 1 ? finishPoints : finishPoint, { count: points })}
        </AppText>
      </Touchable>
      <JourneyCompletionPointsModal
        forwardRef={box}
        journey={{ journeyName: journey?.name, points }}
        onClose={() => box.current?.close()}
      />
    </>
  );
}

/** The goal at the top of the timeline: how much is done, and the points that a finished journey gave. */
export function JourneyFinishLineView(props: JourneyFinishLineViewProps) {
  const { isStandardJourney, completionPercentage, points = 0, journey } = props;
  const { JOURNEY_4 } = CurrentTheme.Theme;
  return (
    <View style={styles.row}>
      <SVGView source={SvgAssets.flagView} width={24} height={HEIGHT} />
      <View style={[styles.message, { backgroundColor: JOURNEY_4 }]}>
        <CardPointer color={JOURNEY_4} />
        <AppText type={TextType.SMEDIUM} numberOfLines={2} style={styles.text}>
          {finishLineMessage(props)}
        </AppText>
      </View>
      {isStandardJourney && completionPercentage === 100 && points > 0 && (
        <Points points={points} journey={journey} />
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  // The negative margin puts the flag's pole on the timeline's line.
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: HEIGHT, marginStart: -3 },
  message: { flexShrink: 1, paddingVertical: 6, paddingHorizontal: 12, borderRadius: 6 },
  text: { color: Theme.WHITE },
  points: { flexDirection: 'row', alignItems: 'center', gap: 4, marginStart: 'auto', padding: 4 },
  pointsText: { color: Theme.PRIMARYCOLOR },
});
