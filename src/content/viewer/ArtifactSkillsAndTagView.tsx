import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { AppTag } from '../../ui/AppTag';
import { CardStrip } from '../../ui/cards/CardStrip';
import { useStrip } from '../../ui/cards/useStrip';
import { DashboardWidgetHeaderView } from '../../ui/lists/DashboardWidgetHeaderView';

/** The names of the skills and tags that an item belongs to. */
export const ArtifactSkillsAndTagView = memo(function ArtifactSkillsAndTagView({
  skills,
}: {
  skills?: string[] | null;
}) {
  const strip = useStrip();
  if (!skills?.length) return null;
  return (
    <View style={styles.block}>
      <DashboardWidgetHeaderView
        title={fillTerms(CurrentLanguage.Language.artifact.skillsAndTag)}
        showCount={false}
        showRightSideButton={false}
        containerStyle={styles.header}
        onTitlePress={strip.showFirstCard}
      />
      <CardStrip
        onRendered={strip.onRendered}
        contentStyle={styles.tags}
        cards={skills.map((name, index) => <AppTag key={index} text={name} />)}
      />
    </View>
  );
});

const styles = AppStyleSheet.create({
  block: { gap: 8 },
  header: { minHeight: 30 },
  tags: { gap: 8, paddingHorizontal: 16 },
});
