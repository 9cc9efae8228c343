import { memo, useRef, useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showSnackbar } from '../../core/notices';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { navigationRef } from '../../shell/navigation/navigationRef';
import { closeOwnScreen } from '../../shell/navigation/ownScreen';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { BottomBar } from '../../ui/BottomBar';
import { usePageInsets } from '../../ui/bottomPadding';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { ScrollView } from '../../ui/lists/ScrollView';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { Touchable } from '../../ui/Touchable';
import { useLeaveConfirmation } from '../../ui/useLeaveConfirmation';
import { useStableCallback } from '../../ui/useStableCallback';
import { openEnrolledSkills } from '../openEnrolledSkills';
import { showSkillFailure } from '../showSkillFailure';
import type { CompetencyLevel } from '../skillRequests';
import { AssessmentSuccessPopup } from './AssessmentSuccessPopup';
import { CompetencyLevelInfoPopup } from './CompetencyLevelInfoPopup';
import { RatingBar } from './RatingBar';
import { getAssessmentMetric, type RatedSkill } from './requests';
import { SkillAssessmentActionPopup } from './SkillAssessmentActionPopup';
import { useSkillRatings } from './useSkillRatings';

interface SkillRatingListProps {
  navigation: Navigation;
  skills: readonly RatedSkill[];
  competencyLevels: readonly CompetencyLevel[];
  /** The reportee's request that a manager answers; undefined if learners rate themselves. */
  groupId: number | string | undefined;
}

interface SkillBarProps {
  skill: RatedSkill;
  competencyLevels: readonly CompetencyLevel[];
  isManagerView: boolean;
  onRate: (skill: RatedSkill, level: number) => void;
}

/** In `memo`, because the list renders again with every rating, and when a manager's has been sent. */
const SkillBar = memo(function SkillBar({ skill, onRate, ...bar }: SkillBarProps) {
  return (
    <RatingBar
      {...bar}
      name={skill.skillName}
      existingRating={skill.competencyLevel}
      learnerLevel={skill.learnerCompetencyLevel}
      saveSelfRating={(level) => onRate(skill, level)}
    />
  );
});

/** A rating bar for each skill. The ratings can be handed in once every skill has one. */
export function SkillRatingList({ navigation, groupId, competencyLevels, ...props }: SkillRatingListProps) {
  const { skills, round, ratedCount, isComplete, hasUnsent, rate, clear, complete, forget } = useSkillRatings(
    props.skills,
    groupId,
  );
  const onRate = useStableCallback(rate);
  const isManagerView = groupId !== undefined;
  const [isSending, setIsSending] = useState(false);
  /** What to do once the open sheet has closed. */
  const afterClosing = useRef<(() => void) | null>(null);
  const levelInfo = useRef<ModalBoxHandle>(null);
  const confirmation = useRef<ModalBoxHandle>(null);
  const isConfirming = useRef(false);
  const warning = useRef<ModalBoxHandle>(null);
  const success = useRef<ModalBoxHandle>(null);
  const hasMorePending = useRef(true);
  const leave = useRef(() => {});
  const ask = (goOn: () => void) => {
    leave.current = goOn;
    warning.current?.open();
  };
  const letGo = useLeaveConfirmation(hasUnsent, ask, forget);

  const { common, module, mySkills, notification } = CurrentLanguage.Language;
  const { GOLD, PRIMARYCOLOR, SUCCESS } = CurrentTheme.Theme;

  const closeThen = (sheet: ModalBoxHandle | null, step: () => void) => {
    afterClosing.current = step;
    sheet?.close();
  };
  const goOn = () => {
    afterClosing.current?.();
    afterClosing.current = null;
  };

  const showCompleted = () => showSnackbar({ text: mySkills.assessmentCompleted, backgroundColor: SUCCESS });
  const backToRequests = () => {
    showCompleted();
    navigation.popTo(RouteNames.SKILL_ASSESSMENT_REQUEST_VIEW);
  };
  const backToAssessments = () => {
    if (hasMorePending.current) {
      navigation.popTo(RouteNames.PENDING_SKILL_ASSESSMENT);
      return;
    }
    navigation.pop(2);
    openEnrolledSkills(navigationRef, mySkills.title);
  };

  const onSubmitAssessment = async () => {
    setIsSending(true);
    try {
      await complete();
      letGo();
      if (!isManagerView) fireRefreshEvents('ratedSkills');
      // A tapped notification closes the sheet, and the user may be back by now: then use a snackbar.
      const isSheetOpen = () => navigation.isFocused() && isConfirming.current;
      if (!isManagerView && isSheetOpen()) {
        // If this request fails, assume that more is pending: the list of assessments then shows what there is.
        const metric = await getAssessmentMetric().catch(() => undefined);
        hasMorePending.current = metric?.pendingAssessmentsCount !== 0;
      }
      if (!isSheetOpen()) {
        showCompleted();
        closeOwnScreen(navigation);
        return;
      }
      closeThen(confirmation.current, isManagerView ? backToRequests : () => success.current?.open());
    } catch {
      showSkillFailure();
    } finally {
      setIsSending(false);
    }
  };

  const { bottom } = usePageInsets();
  const isReviewed = ApplicationSettingsHelper.isManagerAssesmentEnabled;
  return (
    <View style={styles.page}>
      <View style={styles.strip}>
        <AppText type={TextType.SSEMIBOLD} style={styles.stripText}>
          {fillTerms(mySkills.ratedSkills, { count: ratedCount, total: skills.length })}
        </AppText>
        {isManagerView ? (
          <View style={styles.legend}>
            <AppSVG source={SvgAssets.learnerRating} width={14} height={18} />
            <AppText type={TextType.SNORMAL} style={styles.stripText}>
              {mySkills.reporteeRating}
            </AppText>
          </View>
        ) : (
          <Touchable onPress={() => levelInfo.current?.open()}>
            <AppText type={TextType.SSEMIBOLD} style={styles.link}>
              {mySkills.knowTheLevel}
            </AppText>
          </Touchable>
        )}
      </View>
      <ScrollView style={styles.list} contentContainerStyle={styles.bars}>
        {skills.map((skill) => (
          <SkillBar
            key={`${round} ${skill.skillId}`}
            skill={skill}
            competencyLevels={competencyLevels}
            isManagerView={isManagerView}
            onRate={onRate}
          />
        ))}
      </ScrollView>
      <BottomBar isBare style={[styles.foot, { paddingBottom: 8 + bottom }]}>
        <AppButton
          buttonNeutral
          title={mySkills.completeAssessment}
          onPress={() => {
            isConfirming.current = true;
            confirmation.current?.open();
          }}
          disabled={!isComplete}
          touchableStyle={styles.buttonArea}
          containerStyle={[styles.button, !isComplete && styles.buttonOff]}
          textStyle={!isComplete && styles.buttonOffText}
        />
        <Touchable onPress={clear} disabled={ratedCount === 0} style={styles.clear}>
          <AppText type={TextType.SEMIBOLD} style={ratedCount === 0 ? styles.buttonOffText : styles.link}>
            {notification.clearAll}
          </AppText>
        </Touchable>
      </BottomBar>

      <CompetencyLevelInfoPopup ref={levelInfo} competencyLevels={competencyLevels} />
      <SkillAssessmentActionPopup
        ref={confirmation}
        headingText={mySkills.completeAssessment}
        warningText={mySkills.confirmSubmission}
        primaryButtonText={`${common.yesText}, ${common.submit}`}
        onPressPrimaryButton={onSubmitAssessment}
        secondaryButtonText={common.noText}
        onPressSecondaryButton={() => confirmation.current?.close()}
        themeColor={PRIMARYCOLOR}
        isBusy={isSending}
        onClosed={() => {
          isConfirming.current = false;
          goOn();
        }}
      />
      <SkillAssessmentActionPopup
        ref={warning}
        image={SvgAssets.exclamation}
        headingText={common.alert.warningText}
        infoText={mySkills.assessmentInfoText}
        warningText={mySkills.warningLeavingAssessmentText}
        primaryButtonText={mySkills.stayAndComplete}
        onPressPrimaryButton={() => warning.current?.close()}
        secondaryButtonText={common.leaveText}
        onPressSecondaryButton={() => closeThen(warning.current, leave.current)}
        themeColor={GOLD}
        onClosed={goOn}
      />
      <AssessmentSuccessPopup
        ref={success}
        info={isReviewed ? mySkills.assessmentSubmitted : mySkills.assessmentCompleted}
        text={isReviewed ? mySkills.assessmentSubmissionDesc : mySkills.youHaveCompletedAssessment}
        buttonTitle={isReviewed ? module.goBack : mySkills.goBackToAssessment}
        onPress={() => closeThen(success.current, backToAssessments)}
        // A tapped notification closes the sheet without a press.
        onClosed={() => (afterClosing.current ? goOn() : closeOwnScreen(navigation))}
      />
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  strip: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    justifyContent: 'space-between',
    columnGap: 12,
    minHeight: 36,
    marginHorizontal: 16,
    marginTop: 12,
    paddingHorizontal: 12,
    borderRadius: 8,
    backgroundColor: '#F8F8F8',
  },
  stripText: { color: '#4D4D4D' },
  link: { color: Theme.PRIMARYCOLOR },
  legend: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  list: { flex: 1 },
  bars: { gap: 12, padding: 16 },
  foot: {
    paddingTop: 12,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderColor: Theme.BORDER2,
    backgroundColor: Theme.WHITE,
  },
  buttonArea: { borderRadius: 8 },
  button: { borderRadius: 8, elevation: 0, shadowOpacity: 0 },
  buttonOff: { backgroundColor: Theme.PALEGREYTHREE },
  buttonOffText: { color: Theme.LIGHTGREY3 },
  clear: { alignItems: 'center', justifyContent: 'center', minHeight: 44 },
});
