import { useContext } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppAlert } from '../../ui/dialogs/AppAlert';
import { AppAnimatedImage } from '../../ui/pictures/AppAnimatedImage';
import { AppImage } from '../../ui/pictures/AppImage';
import { raisedCard } from '../../ui/raisedCard';
import { Touchable } from '../../ui/Touchable';
import { TeamsContext } from './TeamsContext';

/** The team's picture, name and description, above its members. */
export function TeamCard({ onEdit }: { onEdit?: () => void }) {
  const { teamData, teamCount } = useContext(TeamsContext);
  const { name, description, teamImageUrl } = teamData;
  const { common, team } = CurrentLanguage.Language;
  const showDescription = () =>
    AppAlert.show({ title: common.description, message: description ?? '', isCancelable: true });
  return (
    <View style={styles.card}>
      <AppAnimatedImage uri={teamImageUrl} thumbnail={ImageAssets.pictureFrame} size={80} />
      <View style={styles.texts}>
        <AppText type={TextType.MBOLD} numberOfLines={2}>
          {name}
        </AppText>
        <AppText type={TextType.SNORMAL} style={styles.quiet}>
          {`${teamCount} ${teamCount === 1 ? team.memberText : team.membersText}`}
        </AppText>
        {description ? (
          <Touchable
            onPress={showDescription}
            accessibilityLabel={description}
            style={styles.description}
            testID="team-description"
          >
            <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.quiet}>
              {description}
            </AppText>
          </Touchable>
        ) : null}
      </View>
      {onEdit && (
        <Touchable
          borderLessRipple
          onPress={onEdit}
          accessibilityLabel={fillTerms(team.editTeam)}
          style={styles.edit}
          testID="edit-team"
        >
          <AppImage
            fontIcon
            renderOnlyIcon
            source={ImageAssets.editSVG}
            size={18}
            tintColor={CurrentTheme.Theme.ACCENTCOLOR}
          />
        </Touchable>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: { ...raisedCard, flexDirection: 'row', alignItems: 'center', gap: 14, margin: 12, padding: 14 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 4 },
  description: { alignSelf: 'stretch' },
  quiet: { color: Theme.TEXTCOLORFIVE },
  edit: { alignSelf: 'flex-start', width: 44, height: 44, margin: -10, padding: 13 },
});
