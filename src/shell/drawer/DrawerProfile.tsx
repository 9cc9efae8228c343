import { View } from 'react-native';
import type { AppUser } from '../../core/session/types';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';

/** The signed-in person; a press opens their profile, where the organisation allows it. */
export function DrawerProfile({ user, onPress }: { user: AppUser; onPress: () => void }) {
  const name = user.getFullName();
  return (
    <Touchable
      onPress={onPress}
      disabled={!ApplicationSettingsHelper.enableMyProfile}
      testID="drawer-profile"
      style={styles.block}
    >
      <UserProfileImage
        name={name}
        profileImage={user.getThumbnailUrl()}
        size={50}
        invert
        altContainerStyle={styles.disc}
      />
      <View style={styles.words}>
        <AppText type={TextType.BOLD} numberOfLines={1} style={styles.text}>
          {name}
        </AppText>
        <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.text}>
          {user.email}
        </AppText>
      </View>
    </Touchable>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  block: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 20,
    paddingVertical: 16,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  disc: { backgroundColor: Theme.BACKGROUNDCOLOR },
  words: { flex: 1 },
  text: { color: Theme.WHITE },
});
