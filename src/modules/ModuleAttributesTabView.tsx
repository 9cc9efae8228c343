import { View } from 'react-native';
import { CurrentLanguage } from '../core/languages/CurrentLanguage';
import { fillTerms } from '../core/languages/fillTerms';
import { AppStyleSheet } from '../core/theme/AppStyleSheet';
import { CommonStyles } from '../core/theme/CommonStyles';
import { CurrentTheme } from '../core/theme/CurrentTheme';
import type { Module } from '../models/module/Module';
import { AppText, TextType } from '../ui/AppText';
import { ScrollView } from '../ui/lists/ScrollView';

interface ModuleAttributesTabViewProps {
  moduleData: Module;
}

/** What the organisation says about a module, as names and values. */
export function ModuleAttributesTabView({ moduleData }: ModuleAttributesTabViewProps) {
  const { module } = CurrentLanguage.Language;
  const attributes = moduleData.getAvailablePublicAttributes(
    moduleData.discoverabilityData.moduleAttributeValues,
  );
  return (
    <ScrollView style={styles.scroller} contentContainerStyle={styles.content}>
      <AppText type={TextType.BOLD} accessibilityRole="header" style={styles.title}>
        {fillTerms(module.moduleAttributesText)}
      </AppText>
      {attributes.map(({ attributeId, attributeName, attributeValue }) => (
        <View key={attributeId ?? attributeName} style={[CommonStyles.shadowView, styles.attribute]}>
          <AppText type={TextType.SSEMIBOLD} style={styles.name}>
            {attributeName}
          </AppText>
          <View style={styles.chip}>
            <AppText type={TextType.SNORMAL} style={styles.value}>
              {attributeValue}
            </AppText>
          </View>
        </View>
      ))}
    </ScrollView>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  scroller: { flex: 1, backgroundColor: Theme.BACKGROUNDCOLOR },
  content: { gap: 12, padding: 16 },
  title: { color: Theme.TEXTCOLOR },
  attribute: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    padding: 12,
    borderRadius: 8,
    backgroundColor: Theme.WHITE,
    elevation: 2,
  },
  name: { flex: 1, color: Theme.TEXTCOLOR },
  chip: {
    flexShrink: 1,
    paddingVertical: 4,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 16,
    borderColor: Theme.SUBMITTED_TEXT,
  },
  value: { color: Theme.SUBMITTED_TEXT },
});
