import { useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { Touchable } from '../../ui/Touchable';
import { leaveOnboarding } from './leaveOnboarding';
import { type SkipOnboardingHandle, SkipOnboardingModal } from './SkipOnboardingModal';

export interface LXPOnBoardingHeaderProps {
  title: string;
  titleBrief?: string;
  description: string;
  /** Says what people miss if they skip all further steps. */
  skipDescription: string;
  stepId: number;
  navigation: Navigation;
}

/** Says what the step is about, and has the button that skips all further steps. */
export function LXPOnBoardingHeader(props: LXPOnBoardingHeaderProps) {
  const { title, titleBrief, description, skipDescription, stepId, navigation } = props;
  const popup = useRef<SkipOnboardingHandle>(null);
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        <AppText type={TextType.MSEMIBOLD} accessibilityRole="header" headingLevel={1} style={styles.title}>
          {title}
        </AppText>
        <Touchable
          borderLessRipple
          onPress={() => popup.current?.openPopup()}
          accessibilityLabel={CurrentLanguage.Language.lxpOnboarding.skipAndGoToLanding}
          style={styles.home}
          testID="skip-onboarding"
        >
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.homeUnFilled}
            size={20}
            tintColor={CurrentTheme.Theme.COREGREY2}
          />
        </Touchable>
      </View>
      {titleBrief ? <AppText type={TextType.MSEMIBOLD}>{titleBrief}</AppText> : null}
      <AppText type={TextType.SNORMAL} numberOfLines={4} style={styles.description}>
        {description}
      </AppText>
      <SkipOnboardingModal
        ref={popup}
        description={skipDescription}
        modalAction={() => leaveOnboarding(navigation, stepId, true)}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  header: { paddingHorizontal: 16, paddingTop: 4 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { width: '70%' },
  home: { width: 44, height: 44, marginEnd: -12, alignItems: 'center', justifyContent: 'center' },
  description: { marginTop: 4, color: CurrentTheme.Theme.COREGREY2 },
});
