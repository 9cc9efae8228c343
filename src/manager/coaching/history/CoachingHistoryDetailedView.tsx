import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../../core/events/refreshEvents';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import type { Navigation } from '../../../core/Navigation';
import { hasReply, isNo } from '../../../core/requests/failures';
import { showFailure } from '../../../core/showFailure';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { navigateToScreen } from '../../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../../shell/RouteNames';
import { AppButton } from '../../../ui/AppButton';
import { AppText, TextType } from '../../../ui/AppText';
import { LoadingMask } from '../../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../../ui/lists/DataFetchAndDisplayPattern';
import { LoadingState } from '../../../ui/lists/LoadingState';
import { useLoad } from '../../../ui/lists/useLoad';
import { AppImage } from '../../../ui/pictures/AppImage';
import type { CoachingSession } from '../../CoachingAPIHelper';
import { AttachmentThumbnailListView } from '../AttachmentThumbnailListView';
import { coachingFiles } from '../coachingFiles';
import { coachingDateText } from '../learner/coachingProgress';
import { RecommendedLearningSkillsComponent } from '../performance/RecommendedLearningSkillsComponent';
import { readReasons } from '../readCoaching';
import { showCoachingSuccess } from '../showCoachingSuccess';
import { acceptCoaching } from './acceptCoaching';
import { type CoachingDetail, type CoachingSkill, loadCoachingDetail } from './loadCoachingDetail';

interface CoachingHistoryDetailedViewProps {
  navigation: Navigation;
  route?: { params?: { coachingData: CoachingSession } };
  /** True in the pop-up in which the learner can accept the coaching. */
  isUserView?: boolean;
  /** Only given in that pop-up, like the next three. */
  coachingData?: CoachingSession;
  renderLernerHeader?: () => ReactNode;
  onCloseModal?: () => void;
  openModal?: () => void;
  /** Called when the coaching could not be loaded or accepted; `isRefused` if another try would not help. */
  onFailed?: (isRefused: boolean) => void;
}

const noCoaching: CoachingSession = { coachingId: 0, coachUserId: 0, coacheeUserId: 0 };

function Skills({ title, skills }: { title: string; skills: CoachingSkill[] }) {
  if (skills.length === 0) return null;
  return (
    <View style={styles.block}>
      <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.dark}>
        {title}
      </AppText>
      {skills.map(({ skillId, skillName }) => (
        <View key={skillId} style={styles.skill}>
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.tickSVG2}
            size={20}
            tintColor={Theme.DARK_SLATE_BLUE}
          />
          <AppText style={styles.skillName}>{skillName}</AppText>
        </View>
      ))}
    </View>
  );
}

/** All details of a coaching by skills, with its modules. */
export function CoachingHistoryDetailedView(props: CoachingHistoryDetailedViewProps) {
  const { navigation, route, isUserView = false, renderLernerHeader, onCloseModal, openModal } = props;
  const coachingData = (isUserView ? props.coachingData : route?.params?.coachingData) ?? noCoaching;
  const { coachingId, coachUserName, coachingDate } = coachingData;
  const [isAccepting, setAccepting] = useState(false);
  const detail = useLoad({ key: ['coachingDetail', coachingId], load: () => loadCoachingDetail(coachingId) });
  const reasons = useLoad({ key: ['coachingReasons'], load: readReasons });
  const { coach } = CurrentLanguage.Language;
  const isUnreadable = detail.loadingState === LoadingState.OFFLINE_NOT_AVAILABLE;
  const reportUnreadable = useEffectEvent(() => props.onFailed?.(false));
  useEffect(() => {
    if (isUnreadable) reportUnreadable();
  }, [isUnreadable]);

  const accept = async (data: CoachingDetail) => {
    setAccepting(true);
    try {
      const coaching = await acceptCoaching(data, coachingData);
      detail.setData((before) => ({ ...before, coaching }));
      const hasModules = data.learning.some(({ data: [modules] }) => modules.length > 0);
      showCoachingSuccess(hasModules ? fillTerms(coach.skillEnrollSuccess) : coach.coachingAccepted);
    } catch (failure) {
      showFailure(coach.enrollFail);
      if (hasReply(failure)) props.onFailed?.(isNo(failure));
    }
    setAccepting(false);
    onCloseModal?.();
    fireRefreshEvents('acceptedCoaching');
  };

  const showFile = (attachments: ReturnType<typeof coachingFiles>, index: number) => {
    onCloseModal?.();
    navigateToScreen(navigation, RouteNames.ATTACHMENT_VIEW, {
      attachmentDetails: { attachments, index },
      onGoBack: () => openModal?.(),
    });
  };

  const drawHeader = ({ coaching, strengths, opportunities }: CoachingDetail) => {
    // The coach may have changed the text since the list was loaded.
    const { coachingTextFeedback } = { ...coachingData, ...coaching.session };
    const files = coachingFiles(coaching.attachments);
    const reason = reasons.data?.find(
      ({ coachingReasonId }) => coachingReasonId === coaching.session.coachingReasonId,
    );
    return (
      <View style={styles.header}>
        {isUserView ? (
          renderLernerHeader?.()
        ) : (
          <View style={styles.titles}>
            {coachUserName ? (
              <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.dark}>
                {`By ${coachUserName}`}
              </AppText>
            ) : null}
            <AppText type={TextType.SNORMAL}>{`(${coachingDateText(coachingDate, 'DD MMMM YYYY')})`}</AppText>
            {reason?.coachingReasonValue ? (
              <AppText>{`${coach.reason}${reason.coachingReasonValue}`}</AppText>
            ) : null}
          </View>
        )}
        <Skills title={coach.strengths} skills={strengths} />
        <Skills title={coach.opportunities} skills={opportunities} />
        {(coachingTextFeedback || files.length > 0) && (
          <View style={styles.block}>
            <AppText type={TextType.SEMIBOLD} accessibilityRole="header" style={styles.dark}>
              {coach.writtenFeedback}
            </AppText>
            {coachingTextFeedback ? <AppText style={styles.feedback}>{coachingTextFeedback}</AppText> : null}
            {files.length > 0 && (
              <AttachmentThumbnailListView
                attachmentFiles={files}
                onPressAttachment={(index) => showFile(files, index)}
              />
            )}
          </View>
        )}
      </View>
    );
  };
  const show = (data: CoachingDetail) => (
    <RecommendedLearningSkillsComponent
      title={coach.suggestedLearningExperiences}
      recommendedLearningSkills={data.learning}
      renderListHeader={() => drawHeader(data)}
      renderListFooter={() =>
        isUserView &&
        !data.coaching.session.isCoachingAccepted && (
          <AppButton
            buttonNeutral
            title={coach.acceptCoaching}
            disabled={isAccepting}
            onPress={() => accept(data)}
            touchableStyle={styles.accept}
            testID="coaching-accept"
          />
        )
      }
    />
  );
  return (
    <View style={styles.page}>
      <DataFetchAndDisplayPattern
        {...detail}
        refresh={undefined}
        showData={() => detail.data && show(detail.data)}
      />
      {isAccepting && <LoadingMask style={styles.mask} />}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  page: { flex: 1, backgroundColor: Theme.WHITE },
  header: { gap: 20, paddingHorizontal: 24, paddingTop: 20 },
  titles: { gap: 4 },
  dark: { color: Theme.BLACK },
  block: { gap: 10 },
  skill: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  skillName: { flex: 1 },
  feedback: { padding: 12, borderWidth: 1, borderRadius: 8, borderColor: Theme.GREY12 },
  accept: { alignSelf: 'center', minWidth: 220, marginTop: 24 },
  mask: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    backgroundColor: Theme.OVERLAY_BACKGROUND_COLOR,
  },
});
