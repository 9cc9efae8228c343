import { useNavigation } from '@react-navigation/native';
import type { Ref } from 'react';
import { Easing, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { navigateToScreen } from '../../shell/navigation/NavigationHelper';
import { RouteNames } from '../../shell/RouteNames';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { useOwnBox } from '../../ui/dialogs/useOwnBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { skillScoreVideo } from '../skillScoreVideo';

interface SkillScorePopupProps {
  ref?: Ref<ModalBoxHandle>;
  scores: Record<string, any>;
}

const Score = ({ label, value }: { label: string; value: unknown }) => (
  <View style={styles.score}>
    <AppText type={TextType.SNORMAL} style={styles.label}>
      {label}
    </AppText>
    <AppText type={TextType.SEMIBOLD} style={styles.black}>
      {typeof value === 'number' ? Math.round(value) : '–'}
    </AppText>
  </View>
);

/** The parts of a skill's score, with a link to the video that explains it. */
export function SkillScorePopup({ ref, scores }: SkillScorePopupProps) {
  const navigation = useNavigation();
  const box = useOwnBox(ref);
  const close = () => box.current?.close();

  const { adaptiveJourney, peopleAnalytics, skills } = CurrentLanguage.Language;
  const explain = () => {
    navigateToScreen(navigation, RouteNames.FULLSCREEN_VIDEO_VIEW, { url: skillScoreVideo() });
    close();
  };
  return (
    <AppModalBox
      ref={box}
      position="center"
      backdropColor={CurrentTheme.Theme.WHITE}
      backdropOpacity={0.4}
      animationDuration={250}
      easing={Easing.elastic(0.5)}
      backButtonClose
      style={styles.box}
    >
      <AppImage
        fontIcon
        source={ImageAssets.cancelSVG}
        size={16}
        tintColor={CurrentTheme.Theme.BLACK}
        onPress={close}
        containerStyle={styles.close}
      />
      <Score label={peopleAnalytics.assessmentScore} value={scores.Degree360AssessmentScore} />
      <Score label={adaptiveJourney.learningAgilityScore} value={scores.learningAgilityScore} />
      <Touchable onPress={explain} style={styles.link}>
        <AppText type={TextType.XSNORMAL} style={styles.black}>
          {skills.seeSkillScoreCalculation}
        </AppText>
        <AppImage
          fontIcon
          renderOnlyIcon
          directionSense
          source={ImageAssets.rightArrowSVG}
          size={12}
          tintColor={CurrentTheme.Theme.BLACK}
        />
      </Touchable>
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: {
    width: 350,
    maxWidth: '92%',
    minHeight: 200,
    alignItems: 'center',
    gap: 10,
    paddingTop: 36,
    paddingBottom: 8,
    paddingHorizontal: 24,
  },
  close: {
    position: 'absolute',
    top: 0,
    end: 0,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  score: { alignSelf: 'stretch', flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  label: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  black: { color: Theme.BLACK },
  link: { flexDirection: 'row', alignItems: 'center', gap: 2, minHeight: 44, paddingHorizontal: 8 },
});
