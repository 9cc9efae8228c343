import { memo } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';
import { AppCheckBox } from '../../ui/CheckBox';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import type { CustomUsersList, ListedUser } from './requests';

interface UserSelectionRowProps extends Pick<CustomUsersList, 'extraInfoRenderer' | 'hideSecondaryInfo'> {
  userData: ListedUser;
  /** Without it, the row can't be pressed. */
  updateSelectedUserCollection?: (user: ListedUser) => void;
  isMultiUserSelection?: boolean;
  isSelected: boolean;
}

const fullNameOf = ({ userFirstName, userLastName }: ListedUser) =>
  [userFirstName, userLastName].filter(Boolean).join(' ');

/** One person in a list to choose from. */
export const UserSelectionRow = memo(function UserSelectionRow(props: UserSelectionRowProps) {
  const { userData, updateSelectedUserCollection, isMultiUserSelection, isSelected } = props;
  const { extraInfoRenderer, hideSecondaryInfo } = props;
  const name = fullNameOf(userData);
  const person = (
    <View style={[styles.person, isMultiUserSelection && styles.besideBox]}>
      <UserProfileImage name={name} profileImage={userData.profilePic} size={50} textType={TextType.BOLD} />
      <View style={styles.texts}>
        <AppText type={TextType.BOLD} numberOfLines={1}>
          {name}
        </AppText>
        {!hideSecondaryInfo && (
          <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.userName}>
            {userData.userName}
          </AppText>
        )}
        {extraInfoRenderer ? extraInfoRenderer(userData) : null}
      </View>
    </View>
  );
  const testID = `user-${userData.userId}`;
  if (isMultiUserSelection) {
    return (
      <AppCheckBox
        isChecked={isSelected}
        onPress={() => updateSelectedUserCollection?.(userData)}
        disabled={!updateSelectedUserCollection}
        checkBoxColor={CurrentTheme.Theme.ACCENTCOLOR}
        showAnimation={false}
        accessibilityLabel={name}
        rightView={person}
        style={styles.row}
        testID={testID}
      />
    );
  }
  if (!updateSelectedUserCollection) {
    return (
      <View style={styles.row} testID={testID}>
        {person}
      </View>
    );
  }
  return (
    <Touchable
      highlight
      onPress={() => updateSelectedUserCollection(userData)}
      style={styles.row}
      testID={testID}
    >
      {person}
    </Touchable>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { paddingHorizontal: 16, paddingVertical: 10, backgroundColor: Theme.WHITE },
  person: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 2 },
  besideBox: { marginStart: 12 },
  userName: { color: Theme.TEXTCOLORFIVE },
});
