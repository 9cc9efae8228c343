import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { AppText, TextType } from '../../ui/AppText';

interface GroupHeaderProps {
  headingText?: string | null;
  /** The skill that the modules belong to. */
  groupName?: string;
}

/** The title over a row of cards: "Modules under First aid". */
export const ExploreGroupHeaderForModulesUnderSkill = ({ headingText, groupName }: GroupHeaderProps) => (
  <View style={styles.header}>
    <AppText numberOfLines={2} trimSpaces={false} accessibilityRole="header" style={styles.text}>
      {headingText}
      {groupName ? (
        <>
          {` ${CurrentLanguage.Language.common.under} `}
          <AppText type={TextType.BOLD}>{groupName}</AppText>
        </>
      ) : null}
    </AppText>
  </View>
);

const styles = AppStyleSheet.create({
  header: { marginTop: 15, marginHorizontal: 10 },
  text: { letterSpacing: -0.1, color: CurrentTheme.Theme.TEXTCOLORFOUR },
});
