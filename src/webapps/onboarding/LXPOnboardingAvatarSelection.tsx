import { useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showFailure } from '../../core/showFailure';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { changeOwnUser } from '../../models/user/changeOwnUser';
import { FaceVerificationApi } from '../../profile/FaceVerificationApi';
import type { ScreenProps } from '../../shell/registry';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { avatarName, drawAvatars } from './drawAvatars';
import { LXPOnboardingAPIHelper } from './LXPOnboardingAPIHelper';
import { leaveOnboarding } from './leaveOnboarding';
import { OnboardingStep } from './OnboardingStep';

const STEP = 3;

const urlOf = (name: string) => AppHelper.getKorvalLXPAvatarBlob() + name;

/** Only the saved profile has the picture's address, at which there are small copies, too. */
async function showNewPicture() {
  const user = AppHelper.getAppUser();
  const profile = await FaceVerificationApi.getProfileDetails().catch(() => null);
  if (profile) changeOwnUser(user, profile);
}

/** Last step of a new colleague: a picture. What was chosen in the steps before is saved here. */
export function LXPOnboardingAvatarSelection(props: ScreenProps<'LXP_ONBOARDING_AVATAR_SELECTION'>) {
  const { navigation, route } = props;
  const { selectedSkillIds = [] } = route.params ?? {};
  const [avatars] = useState(drawAvatars);
  const [marked, setMarked] = useState<string | null>(null);
  const currentAvatar = urlOf(marked ?? avatarName(1));
  const { lxpOnboarding } = CurrentLanguage.Language;

  const navigateToDashboard = (skip: boolean) => {
    const { mapSkillsToUser, uploadUserAvatar } = LXPOnboardingAPIHelper;
    const { skillsNotSaved, avatarNotSaved } = lxpOnboarding;
    // Nobody waits for these requests: the home opens at once, and shows their failures.
    if (selectedSkillIds.length > 0) {
      mapSkillsToUser(selectedSkillIds).then(
        () => fireRefreshEvents('addedSkills'),
        () => showFailure(fillTerms(skillsNotSaved)),
      );
    }
    if (!skip) uploadUserAvatar(currentAvatar).then(showNewPicture, () => showFailure(avatarNotSaved));
    leaveOnboarding(navigation, STEP, skip);
  };

  return (
    <OnboardingStep
      illustration={ImageAssets.avatarSelection}
      title={lxpOnboarding.finalTouchText}
      description={lxpOnboarding.selectAvatarText}
      skipDescription={lxpOnboarding.skipDescriptionAvatar}
      stepId={STEP}
      navigation={navigation}
      onPress={navigateToDashboard}
      onBackPress={() => navigation.goBack()}
      continueButtonText={lxpOnboarding.finishText}
      isReady
    >
      <View style={styles.preview}>
        <CachedImage source={{ uri: currentAvatar }} resizeMode="cover" style={styles.current} />
      </View>
      <View style={styles.avatars} accessibilityRole="radiogroup">
        {avatars.map((name, index) => (
          <Touchable
            key={name}
            onPress={() => setMarked(name)}
            accessibilityRole="radio"
            aria-checked={marked === name}
            accessibilityLabel={`${lxpOnboarding.avatarSetup} ${index + 1}`}
            style={styles.avatar}
            testID={`avatar-${index}`}
          >
            <CachedImage source={{ uri: urlOf(name) }} resizeMode="contain" style={styles.picture} />
            {marked === name && (
              <SVGView
                source={SvgAssets.checkBoxCircleFilled}
                width={16}
                height={16}
                containerStyle={styles.mark}
              />
            )}
          </Touchable>
        ))}
      </View>
    </OnboardingStep>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  preview: {
    height: 200,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 8,
    borderStyle: 'dotted',
    borderColor: Theme.LIGHTGREY3,
    backgroundColor: Theme.ATTACHMENT_ITEM_BG,
  },
  current: { width: 156, height: 166, backgroundColor: Theme.LIGHTGREY4 },
  avatars: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 10 },
  avatar: { width: '18%', borderRadius: 4, backgroundColor: Theme.LIGHTGREY4 },
  picture: { width: '100%', height: 63, borderRadius: 4 },
  mark: { position: 'absolute', top: 3, end: 3 },
});
