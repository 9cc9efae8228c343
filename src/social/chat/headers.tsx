import type { StackNavigationOptions } from '@react-navigation/stack';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { commonHeaderTintColor } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { loadable } from '../../shell/loadable';
import { pop } from '../../shell/navigation/headers/backRules';
import { HeaderBack } from '../../shell/navigation/headers/HeaderBack';
import type { ScreenProps } from '../../shell/registry';
import { AppText, TextType } from '../../ui/AppText';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';

function ChatTitle({ route }: ScreenProps) {
  const { conversation, status = '' } = route.params ?? {};
  const { name, profilePic, isTeam } = conversation ?? {};
  return (
    <View style={styles.chat}>
      <UserProfileImage
        name={name ?? ''}
        profileImage={profilePic}
        size={30}
        textType={TextType.SBOLD}
        invert
      />
      <View style={styles.names}>
        <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.text}>
          {name}
        </AppText>
        {!isTeam && (
          <AppText type={TextType.SMEDIUM} numberOfLines={1} style={styles.text}>
            {status}
          </AppText>
        )}
      </View>
    </View>
  );
}

export const chatHeader = (props: ScreenProps): StackNavigationOptions => ({
  headerTitle: () => <ChatTitle {...props} />,
  headerTitleAlign: 'left',
});

/** Loaded only when needed: it formats dates, and the home does without that code. */
const PictureTitle = loadable<ScreenProps>(async () => (await import('./PictureTitle')).PictureTitle, {
  isQuiet: true,
});

/** A tap on the picture hides the header's content, but keeps its space, so that the picture doesn't jump. */
export const chatPictureHeader = (props: ScreenProps): StackNavigationOptions => {
  const isHidden = props.route.params?.hideHeader === true;
  return {
    headerStyle: { backgroundColor: CurrentTheme.Theme.BLACK },
    headerTitle: () => <PictureTitle {...props} />,
    headerLeft: () => <HeaderBack onPress={() => pop(props)} tint={CurrentTheme.Theme.WHITE} />,
    ...(isHidden && { headerLeft: () => null, headerTitle: '' }),
  };
};

const styles = AppStyleSheet.create({
  chat: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  names: { flexShrink: 1 },
  text: { color: commonHeaderTintColor },
});
