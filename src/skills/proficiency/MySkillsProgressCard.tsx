import { useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { FontSizes } from '../../core/theme/fonts';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { Tooltip } from '../../ui/dialogs/Tooltip';
import { ProgressCircle } from '../../ui/ProgressCircle';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { SVGView } from '../../ui/pictures/SVGView';
import {
  getLearningProgressDetails,
  isAdaptiveAssessmentEnabled,
  type LearningProgressDetails,
  type SkillLearnerDetails,
} from '../learningProgress';
import { usePending } from '../usePending';

interface MySkillsProgressCardProps {
  skillData: SkillLearnerDetails;
  onAssessmentClicked: () => void;
  /** Opens the list of the skill's levels. */
  onProgressClicked: () => void;
}

interface LearningHoursProps {
  skill: SkillLearnerDetails;
  progressPercentage: number | null;
}

/** The learning time that the learner has spent and aims at, as a picture. */
function LearningHours({ skill, progressPercentage }: LearningHoursProps) {
  const { completed, target } = skill.learningMinutes ?? {};
  const { hrsText } = CurrentLanguage.Language.artifact;
  const { CHATSHADOW, ENROLL_NOW_BG, PRIMARYCOLOR } = CurrentTheme.Theme;
  if (skill.proficiency?.current === null) {
    return <SVGView source={SvgAssets.skillsStartSvg} width={84} height={96} />;
  }
  const hours = Number(((target ?? 0) / 60).toFixed(1));
  const aim = hours > 0 ? `${hours} ${hrsText}` : '';
  const isDone = progressPercentage === 100;
  if (!completed && !isDone) {
    return (
      <View style={styles.clock}>
        <CachedImage source={ImageAssets.clockTimer} style={styles.timer} />
        <AppText type={TextType.SBOLD}>{aim}</AppText>
      </View>
    );
  }
  return (
    <ProgressCircle
      showsText
      animated={false}
      size={72}
      thickness={8}
      strokeCap="round"
      color={isDone ? ENROLL_NOW_BG : PRIMARYCOLOR}
      unfilledColor={CHATSHADOW}
      progress={(progressPercentage ?? 0) / 100}
      formatText={() =>
        isDone ? `🎉\n${aim}` : `${((completed ?? 0) / 60).toFixed(1)}/${hours}\n${hrsText}`
      }
      textStyle={styles.hours}
    />
  );
}

type AssessmentButtonProps = Pick<LearningProgressDetails, 'buttonText' | 'isButtonLocked'> & {
  onPress: () => void;
};

function AssessmentButton({ buttonText, isButtonLocked, onPress }: AssessmentButtonProps) {
  const [isTipVisible, setTipVisible] = useState(false);
  const [start, isStarting] = usePending(onPress);
  const { BLACK, WHITE } = CurrentTheme.Theme;
  return (
    <View style={styles.half}>
      <Tooltip
        isVisible={isTipVisible}
        text={CurrentLanguage.Language.mySkills.banner.lockedBtnTooltipMessage}
        color={BLACK}
        onClose={() => setTipVisible(false)}
      >
        <AppButton
          buttonNeutral
          title={buttonText}
          textType={TextType.SSEMIBOLD}
          image={isButtonLocked ? ImageAssets.lockSVG : undefined}
          fontIcon
          isRightSidedIcon
          size={14}
          tintColor={WHITE}
          onPress={isButtonLocked ? () => setTipVisible(true) : start}
          disabled={isStarting}
          showSpinner={isStarting}
          containerStyle={styles.button}
          testID="skill-progress-assessment"
        />
      </Tooltip>
    </View>
  );
}

/** The learner's progress in a skill, with buttons for the next steps. Hidden if there is nothing to say. */
export function MySkillsProgressCard(props: MySkillsProgressCardProps) {
  const { skillData: skill, onAssessmentClicked, onProgressClicked } = props;
  const details = getLearningProgressDetails(skill);
  const isAdaptive = isAdaptiveAssessmentEnabled(skill.enrollmentType);
  const canBegin = isAdaptive && Boolean(skill.skillAssessmentDetails?.allowSelfEnrollment);
  if (!details?.title || (skill.proficiency?.current === null && !canBegin)) return null;

  const { title, description, buttonText, isButtonLocked, progressPercentage } = details;
  // If the server sends no id at all, the skill may still be in the library.
  const isOfLibrary = skill.korvalSkillId !== null && skill.korvalSkillId !== 0;
  const canBeAssessed = !details.isUserAtMaxProficiency && isAdaptive && isOfLibrary;
  return (
    <View style={styles.card}>
      <CachedImage source={ImageAssets.proficiencyBackground} style={styles.ground} />
      <View style={styles.progress}>
        <View style={styles.figure}>
          <LearningHours skill={skill} progressPercentage={progressPercentage} />
        </View>
        <View style={styles.texts}>
          <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
            {title}
          </AppText>
          <AppText type={TextType.SNORMAL} style={styles.description}>
            {description}
          </AppText>
        </View>
      </View>
      <View style={styles.line} />
      <View style={styles.buttons}>
        {canBeAssessed && (
          <AssessmentButton
            buttonText={buttonText}
            isButtonLocked={isButtonLocked}
            onPress={onAssessmentClicked}
          />
        )}
        <View style={styles.half}>
          <AppButton
            buttonNeutral
            title={CurrentLanguage.Language.mySkills.mySkillsProficiency}
            textType={TextType.SSEMIBOLD}
            onPress={onProgressClicked}
            containerStyle={[styles.button, styles.quiet]}
            textStyle={styles.quietText}
            testID="skill-progress-proficiency"
          />
        </View>
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { overflow: 'hidden', borderRadius: 10, backgroundColor: Theme.WHITE },
  ground: { position: 'absolute', top: 0, start: 0, width: '100%', height: '100%' },
  progress: { flexDirection: 'row', alignItems: 'center', padding: 12 },
  figure: { width: '30%', alignItems: 'center' },
  clock: { alignItems: 'center', gap: 4 },
  timer: { width: 60, height: 60 },
  hours: { fontSize: FontSizes.XSMALL, color: Theme.TEXTCOLOR },
  texts: { width: '70%', gap: 4, paddingStart: 12 },
  title: { color: Theme.BLACK },
  description: { color: Theme.COREGREY1 },
  line: { alignSelf: 'center', width: '90%', height: 1, backgroundColor: Theme.BORDER },
  buttons: { flexDirection: 'row', justifyContent: 'center', gap: 10, padding: 12 },
  half: { flexShrink: 1, maxWidth: '50%' },
  button: { elevation: 0, shadowOpacity: 0, paddingHorizontal: 12 },
  quiet: { borderWidth: 1, borderColor: Theme.PRIMARYCOLOR, backgroundColor: Theme.WHITE },
  quietText: { color: Theme.PRIMARYCOLOR },
});
