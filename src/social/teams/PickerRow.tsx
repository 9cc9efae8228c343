import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import type { FoundUser } from './requests';

interface PickerRowProps {
  name: string;
  details?: string;
  picture?: string | null;
  isSelected: boolean;
  onPress: () => void;
  testID: string;
}

function PickerRow({ name, details, picture, isSelected, onPress, testID }: PickerRowProps) {
  return (
    <Touchable
      highlight
      onPress={onPress}
      accessibilityRole="checkbox"
      aria-checked={isSelected}
      accessibilityLabel={name}
      style={styles.row}
      testID={testID}
    >
      <UserProfileImage name={name} profileImage={picture} size={50} textType={TextType.BOLD} />
      <View style={styles.texts}>
        <AppText type={TextType.BOLD} numberOfLines={1}>
          {name}
        </AppText>
        {details ? (
          <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.details}>
            {details}
          </AppText>
        ) : null}
      </View>
      {isSelected && (
        <AppImage
          fontIcon
          renderOnlyIcon
          source={ImageAssets.tickSVG}
          size={20}
          tintColor={CurrentTheme.Theme.ACCENTCOLOR}
        />
      )}
    </Touchable>
  );
}

/** A team that can be chosen beside people. */
export interface TeamItem {
  teamId: number;
  /** The id that the picker returns for a chosen team. */
  itemId: number;
  name: string;
  profilePic?: string | null;
}

interface RowProps<Item> {
  userData: Item;
  isSelected: boolean;
  updateSelectedUserCollection: () => void;
}

export const fullNameOf = ({ userFirstName, userLastName }: FoundUser) =>
  [userFirstName, userLastName].filter(Boolean).join(' ');

export const UserRow = ({ userData, isSelected, updateSelectedUserCollection }: RowProps<FoundUser>) => (
  <PickerRow
    name={fullNameOf(userData)}
    details={userData.userName}
    picture={userData.profilePic}
    isSelected={isSelected}
    onPress={updateSelectedUserCollection}
    testID={`user-${userData.userId}`}
  />
);

export const TeamRow = ({ userData, isSelected, updateSelectedUserCollection }: RowProps<TeamItem>) => (
  <PickerRow
    name={userData.name}
    picture={userData.profilePic}
    isSelected={isSelected}
    onPress={updateSelectedUserCollection}
    testID={`team-${userData.itemId}`}
  />
);

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 79,
    paddingHorizontal: 16,
    backgroundColor: Theme.WHITE,
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 2 },
  details: { color: Theme.TEXTCOLORFIVE },
});
