import { memo } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { LearningPartner } from '../../modules/lists/ExploreModulesDataHelper';
import { AppText } from '../../ui/AppText';
import { CardStrip } from '../../ui/cards/CardStrip';
import { LoadingMask } from '../../ui/LoadingMask';
import { LearningPartnerItemView } from './LearningPartnerItemView';

interface LearningPartnersViewProps {
  learningPartners: LearningPartner[];
  isLoading: boolean;
  navigation: Navigation;
}

/** The row of outside providers on the explore page. */
export const LearningPartnersView = memo(function LearningPartnersView(props: LearningPartnersViewProps) {
  const { learningPartners, isLoading, navigation } = props;
  if (learningPartners.length === 0 && !isLoading) return null;
  return (
    <View style={styles.row}>
      <AppText numberOfLines={1} accessibilityRole="header" style={styles.title}>
        {CurrentLanguage.Language.module.learningPartnersTitle}
      </AppText>
      {isLoading ? (
        <LoadingMask style={styles.loading} />
      ) : (
        <CardStrip
          contentStyle={styles.content}
          cards={learningPartners.map((partner) => (
            <LearningPartnerItemView key={partner.partnerId} partner={partner} navigation={navigation} />
          ))}
        />
      )}
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  row: { minHeight: 258, backgroundColor: Theme.BACKGROUNDCOLOR },
  title: { marginTop: 15, marginHorizontal: 10, letterSpacing: -0.1, color: Theme.TEXTCOLORFOUR },
  content: { paddingHorizontal: 3.5 },
  // As high as a card with its margins
  loading: { flex: 0, minHeight: 236 },
});
