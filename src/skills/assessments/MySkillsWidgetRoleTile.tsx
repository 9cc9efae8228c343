import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { View } from 'react-native';
import { fireRefreshEvents } from '../../core/events/refreshEvents';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { isRefusal } from '../../core/requests/failures';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { markPlace } from '../../shell/navigation/markPlace';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { LeftToRightRow } from '../../ui/LeftToRightRow';
import { AppImage } from '../../ui/pictures/AppImage';
import { AppSVG } from '../../ui/pictures/AppSVG';
import { CachedImage } from '../../ui/pictures/CachedImage';
import { showSkillFailure } from '../showSkillFailure';
import { updateCareerProgress } from '../skillRequests';
import { skillScoreVideo } from '../skillScoreVideo';
import {
  CareerProgressionStatus,
  getCareerRequestData,
  getCareerStep,
  type RoleDetails,
} from './careerProgression';

interface MySkillsWidgetRoleTileProps {
  roleDetails: RoleDetails;
  navigation: Navigation;
  /** Address of a video that explains the score. */
  apiUrl?: string;
}

const RING = 190;

/** The learner's role, how well their skills fit it, and how far their request for another role is. */
export function MySkillsWidgetRoleTile({ roleDetails, navigation, apiUrl }: MySkillsWidgetRoleTileProps) {
  const { role, roleScore, careerProgressionStatus } = roleDetails;
  const [isSending, setIsSending] = useState(false);
  const { mySkills } = CurrentLanguage.Language;
  const { buttonText, bannerText } = getCareerStep(roleDetails);

  const navigateToCareerPage = () =>
    navigateToScreen(navigation, RouteNames.CAREER_ADVANCEMENT_WEB_VIEW, {
      headerTitle: mySkills.careerProgression,
      careerRequestData: getCareerRequestData(careerProgressionStatus),
    });
  const navigateToUpskillingApproval = async () => {
    setIsSending(true);
    const isStillHere = markPlace();
    try {
      const approval = await updateCareerProgress();
      fireRefreshEvents('changedRole');
      if (!approval || !isStillHere()) return;
      navigateToScreen(navigation, RouteNames.CAREER_UPSKILLING_REQUEST, approval);
    } catch (failure) {
      showSkillFailure();
      // A refusal may mean that the server took an earlier try, whose reply got lost: load the role again.
      if (isRefusal(failure)) fireRefreshEvents('changedRole');
    } finally {
      setIsSending(false);
    }
  };
  const explain = () =>
    navigateToScreen(navigation, RouteNames.ATTACHMENT_VIEW, {
      attachmentDetails: {
        attachments: [{ attachmentId: 0, uri: apiUrl ?? skillScoreVideo(), fileExtension: 'mp4' }],
      },
    });

  const { PRIMARYCOLOR, WHITE } = CurrentTheme.Theme;
  const isApproved = careerProgressionStatus === CareerProgressionStatus.APPROVED;
  return (
    <View style={styles.tile}>
      <CachedImage source={ImageAssets.roleTileBg} style={styles.ground} />
      <View style={styles.row}>
        <View style={styles.role}>
          <AppText type={TextType.MBOLD} style={styles.white}>
            {role}
          </AppText>
          {buttonText && (
            <AppButton
              buttonNeutral
              title={buttonText}
              textType={TextType.SSEMIBOLD}
              onPress={isApproved ? navigateToUpskillingApproval : navigateToCareerPage}
              disabled={isSending}
              showSpinner={isSending}
              touchableStyle={styles.buttonArea}
              containerStyle={styles.button}
              textStyle={{ color: PRIMARYCOLOR }}
            />
          )}
        </View>
        <View style={styles.score}>
          <AppSVG source={SvgAssets.subtract} width={RING} height={RING} containerStyle={styles.ring} />
          <LeftToRightRow style={styles.points}>
            <AppText type={TextType.XXLBOLD} style={styles.white}>
              {typeof roleScore === 'number' ? Math.round(roleScore) : ''}
            </AppText>
            <AppText type={TextType.SNORMAL} style={styles.white}>
              /100
            </AppText>
          </LeftToRightRow>
          <View style={styles.label}>
            <AppText type={TextType.SNORMAL} style={styles.white}>
              {mySkills.roleScore}
            </AppText>
            <AppImage
              fontIcon
              source={ImageAssets.information}
              size={15}
              tintColor={WHITE}
              onPress={explain}
            />
          </View>
        </View>
      </View>
      {bannerText && (
        <LinearGradient
          colors={['#F15555', '#686DFD']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.banner}
        >
          <AppText type={TextType.SSEMIBOLD} style={styles.white}>
            {bannerText}
          </AppText>
        </LinearGradient>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  tile: {
    marginBottom: 12,
    marginHorizontal: 16,
    borderRadius: 8,
    overflow: 'hidden',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  ground: { position: 'absolute', top: 0, start: 0, end: 0, bottom: 0 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 120,
    padding: 16,
  },
  white: { color: Theme.WHITE },
  role: { flexShrink: 1, maxWidth: 200, alignItems: 'flex-start', gap: 12 },
  buttonArea: { borderRadius: 20 },
  button: { borderRadius: 20, elevation: 0, shadowOpacity: 0, backgroundColor: Theme.WHITE },
  score: { alignItems: 'center', justifyContent: 'center', minWidth: 110 },
  ring: { position: 'absolute', pointerEvents: 'none' },
  points: { alignItems: 'baseline' },
  label: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  banner: { minHeight: 42, justifyContent: 'center', paddingHorizontal: 16, paddingVertical: 8 },
});
