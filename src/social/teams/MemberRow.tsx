import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { GlyphName } from '../../core/theme/glyphNames';
import { AppText, TextType } from '../../ui/AppText';
import { AppImage } from '../../ui/pictures/AppImage';
import { UserProfileImage } from '../../ui/pictures/UserProfileImage';
import { Touchable } from '../../ui/Touchable';
import type { TeamMember } from './LearningTeam';

interface MemberRowProps {
  member: TeamMember;
  /** Beside the name. */
  suffix?: string;
  /** Below the name. */
  details?: string | null;
  detailLines?: number;
  onPress?: () => void;
  children?: ReactNode;
}

/** A person in a team, with buttons at the end. */
export function MemberRow(props: MemberRowProps) {
  const { member, suffix = '', details, detailLines = 1, onPress, children } = props;
  const { userFullName = '', userId } = member;
  const person = (
    <>
      <UserProfileImage
        name={userFullName}
        profileImage={member.profilePic}
        size={50}
        textType={TextType.BOLD}
      />
      <View style={styles.texts}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={1}>
          {`${userFullName} ${suffix}`}
        </AppText>
        {details ? (
          <AppText type={TextType.SNORMAL} numberOfLines={detailLines} style={styles.details}>
            {details}
          </AppText>
        ) : null}
      </View>
    </>
  );
  return (
    <View style={styles.row} testID={`member-${userId}`}>
      {onPress ? (
        <Touchable highlight onPress={onPress} style={styles.person}>
          {person}
        </Touchable>
      ) : (
        <View style={styles.person}>{person}</View>
      )}
      {children}
    </View>
  );
}

interface MemberButtonProps {
  icon: GlyphName;
  tint: string;
  label: string;
  onPress: () => void;
  disabled?: boolean;
  testID: string;
}

export const MemberButton = ({ icon, tint, label, onPress, disabled, testID }: MemberButtonProps) => (
  <Touchable
    borderLessRipple
    onPress={onPress}
    disabled={disabled}
    accessibilityLabel={label}
    style={styles.button}
    testID={testID}
  >
    <AppImage fontIcon renderOnlyIcon source={icon} size={18} tintColor={tint} />
  </Touchable>
);

export const MemberSeparator = () => <View style={styles.separator} />;

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', backgroundColor: Theme.WHITE, paddingEnd: 4 },
  person: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 10,
  },
  texts: { flex: 1, alignItems: 'flex-start', gap: 2 },
  details: { color: Theme.TEXTCOLORFIVE },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  separator: { height: 1, backgroundColor: Theme.PALEGREY },
});
