import { useEffect, useState } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { showFailureBriefly } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { showActionSheet } from '../../media/pickers/showActionSheet';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { useLazyBox } from '../../shell/useLazyBox';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { LearningTeam } from './LearningTeam';
import { isUpdatable } from './teamRules';

interface LearningTeamsViewRowItemProps {
  myTeam: LearningTeam;
  navigation: Navigation;
  /** Resolves to whether the server has accepted the request; if so, `myTeam` is replaced. */
  onClickRequestToJoin: () => Promise<boolean>;
  /** Resolves when the server has answered. */
  onDeleteTeam: (teamId: number) => Promise<void>;
  refreshTeamsView: () => void;
  onOpenTeamView: () => void;
  horizontal?: boolean;
  itemContainerStyle?: StyleProp<ViewStyle>;
}

const { REQUESTED } = LearningTeam.TeamMemberStatus;

const getMemberCountText = (count = 0) => {
  const { countWithMember_1, countWithMember_n } = CurrentLanguage.Language.team;
  return fillTerms(count === 1 ? countWithMember_1 : countWithMember_n, { count });
};

function showDisabledTeamAlert() {
  const { common, team } = CurrentLanguage.Language;
  const message = fillTerms(team.teamDisabled);
  if (PlatformHelper.isiOS()) AppAlert.show({ message, positiveText: common.okayText });
  else showFailureBriefly(message);
}

export function LearningTeamsViewRowItem(props: LearningTeamsViewRowItemProps) {
  const { myTeam, navigation, onDeleteTeam, horizontal = false } = props;
  const { teamId = 0, name = '', teamOwnerId, teamType, isDisabled, memberDetails } = myTeam;
  const { description, teamImageUrl, enrolledTeamMemberCount: count } = myTeam;
  const [isAsking, setAsking] = useState(false);
  const [isDeleting, setDeleting] = useState(false);
  const options = useLazyBox();
  const { common, team } = CurrentLanguage.Language;
  const isTeamOwner = AppHelper.getAppUser().userId === teamOwnerId;
  const canUpdateTeam = isUpdatable(teamType);
  const isPending = isAsking || memberDetails[0]?.memberStatus === REQUESTED;

  const handleOnPressTeam = () => {
    if (isDisabled) {
      showDisabledTeamAlert();
      return;
    }
    navigateToScreen(navigation, RouteNames.TEAM_VIEW, {
      title: name,
      teamId,
      isTeamOwner,
      teamMembersCount: count,
      onUpdate: props.refreshTeamsView,
      canUpdateTeam,
      description,
      teamImageUrl,
      teamType,
      isDisabled,
      teamOwnerId,
      memberDetails,
    });
    props.onOpenTeamView();
  };

  const requestToJoin = async () => {
    setAsking(true);
    if (!(await props.onClickRequestToJoin())) setAsking(false);
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: new details from the server end the wait
  useEffect(() => setAsking(false), [memberDetails]);

  const deleteTeam = async () => {
    setDeleting(true);
    await onDeleteTeam(teamId);
    setDeleting(false);
  };
  const showDeleteTeamAlert = () =>
    AppAlert.show({
      title: fillTerms(common.alert.deleteConfirmationText),
      message: fillTerms(team.alert.deleteConfirmationMessage, { team: name }),
      positiveText: common.noText,
      negativeText: common.yesText,
      onNegative: () => void deleteTeam(),
    });
  const showTeamContextOptions = () => {
    if (!PlatformHelper.isiOS()) options.open();
    else {
      showActionSheet({
        title: name,
        cancelText: common.cancelText,
        options: [{ name: fillTerms(team.deleteTeam), onPress: showDeleteTeamAlert, isDestructive: true }],
      });
    }
  };
  const renderTeamOptions = () => (
    <BottomSheet ref={options.ref} backdropOpacity={0.8} style={styles.options}>
      <AppButton
        buttonNeutral
        title={common.deleteText}
        type={ButtonTypes.ALERT}
        onPress={() => {
          options.close();
          showDeleteTeamAlert();
        }}
        touchableStyle={styles.option}
        testID="team-delete"
      />
      <AppButton
        buttonNeutral
        title={common.cancelText}
        type={ButtonTypes.INFO}
        onPress={options.close}
        touchableStyle={styles.option}
      />
    </BottomSheet>
  );

  return (
    <View
      style={[
        styles.card,
        horizontal && styles.inStrip,
        isDisabled && styles.disabled,
        props.itemContainerStyle,
      ]}
    >
      <Touchable
        onPress={handleOnPressTeam}
        accessibilityLabel={`${name}, ${getMemberCountText(count)}`}
        style={styles.area}
        testID={`team-${teamId}`}
      >
        <AppAnimatedImage
          uri={teamImageUrl}
          thumbnail={ImageAssets.pictureFrame}
          pictureStyles={styles.picture}
          containerStyle={[styles.frame, isDisabled && styles.faded]}
        />
        <View style={styles.texts}>
          <AppText type={TextType.SEMIBOLD} numberOfLines={2} style={styles.name}>
            {name}
          </AppText>
          <AppText type={TextType.XSNORMAL} style={styles.count}>
            {getMemberCountText(count)}
          </AppText>
          {isPending && (
            <AppButton
              buttonNeutral
              disabled
              onPress={undefined}
              title={common.pending}
              textType={TextType.XSSEMIBOLD}
              textStyle={styles.pendingText}
              containerStyle={[CommonStyles.hideShadow, styles.button, styles.pending]}
              testID={`team-pending-${teamId}`}
            />
          )}
          {!isPending && memberDetails.length === 0 && (
            <AppButton
              buttonNeutral
              title={team.requestToJoin}
              onPress={() => void requestToJoin()}
              disabled={isDisabled}
              textType={TextType.XSSEMIBOLD}
              textStyle={styles.joinText}
              containerStyle={[CommonStyles.hideShadow, styles.button, styles.join]}
              testID={`team-join-${teamId}`}
            />
          )}
        </View>
      </Touchable>
      {isTeamOwner && (
        <AppTag
          text={team.owner}
          textType={TextType.XXSSEMIBOLD}
          textStyle={styles.ownerText}
          ctrStyle={styles.owner}
        />
      )}
      {isTeamOwner && canUpdateTeam && (
        <Touchable
          onPress={showTeamContextOptions}
          disabled={isDeleting}
          accessibilityLabel={`${fillTerms(team.deleteTeam)} ${name}`}
          hitSlop={{ top: 7, bottom: 7, left: 7, right: 7 }}
          style={styles.remove}
          testID={`team-options-${teamId}`}
        >
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.delete}
            size={15}
            tintColor="rgba(255, 255, 255, 0.9)"
            showSpinner={isDeleting}
            spinnerColor="rgba(255, 255, 255, 0.9)"
          />
        </Touchable>
      )}
      {options.isNeeded && renderTeamOptions()}
    </View>
  );
}

const { Theme } = CurrentTheme;

const QUIET = 'rgba(0, 0, 0, 0.35)';
const RADIUS = 5;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, flexGrow: 1, minHeight: 220, borderRadius: RADIUS },
  inStrip: { width: 200 },
  disabled: { backgroundColor: Theme.GREY6, elevation: 0, shadowOpacity: 0 },
  faded: { opacity: 0.4 },
  area: { flexGrow: 1, borderRadius: RADIUS },
  frame: { height: 110, borderTopStartRadius: RADIUS, borderTopEndRadius: RADIUS, overflow: 'hidden' },
  picture: { width: '100%', height: 110, borderRadius: 0 },
  texts: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 5, padding: 8 },
  name: { textAlign: 'center' },
  count: { color: Theme.TEXTCOLORFIVE },
  button: {
    height: 26,
    minWidth: 120,
    paddingHorizontal: 10,
    borderWidth: 1,
    backgroundColor: Theme.TRANSPARENT,
  },
  join: { borderColor: Theme.PRIMARYCOLOR },
  joinText: { color: Theme.PRIMARYCOLOR },
  pending: { borderColor: QUIET },
  pendingText: { color: QUIET },
  owner: {
    position: 'absolute',
    top: 6,
    start: 6,
    height: 20,
    borderRadius: 10,
    backgroundColor: '#E8B85C',
  },
  ownerText: { color: CurrentTheme.Theme.BLACK },
  remove: {
    position: 'absolute',
    top: 6,
    end: 6,
    width: 30,
    height: 30,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: QUIET,
  },
  options: { padding: 16, gap: 10, borderTopStartRadius: 10, borderTopEndRadius: 10 },
  option: { alignSelf: 'stretch' },
});
