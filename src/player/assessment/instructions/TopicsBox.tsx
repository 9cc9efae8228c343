import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppText, TextType } from '../../../ui/AppText';
import { PlaceholderWidget } from '../../../ui/lists/placeholders/PlaceholderWidget';
import { PlaceholderWidgetKeys } from '../../../ui/lists/placeholders/PlaceholderWidgetKeys';
import { RetryOverlay } from '../../../ui/lists/RetryOverlay';
import { SVGView } from '../../../ui/pictures/SVGView';
import { useInstructions } from './useInstructions';

const PLACES = [0, 1, 2, 3, 4, 5];

/** Lists the topics of the questions. */
export function TopicsBox({ korvalSkillId }: { korvalSkillId: number | string }) {
  const { isLoading, hasFailed, topics, retry } = useInstructions(korvalSkillId);
  return (
    <View style={styles.box}>
      <AppText type={TextType.SSEMIBOLD} accessibilityRole="header" style={styles.text}>
        {`🔍 ${CurrentLanguage.Language.mySkills.adaptiveAssessment.topicsTitle}`}
      </AppText>
      {isLoading || hasFailed ? (
        <View>
          {PLACES.map((place) => (
            <PlaceholderWidget
              key={place}
              widgetKey={PlaceholderWidgetKeys.APP_TEXT}
              numberOfItems={1}
              horizontal={false}
              backgroundColor={Theme.TRANSPARENT}
              isResting={hasFailed}
            />
          ))}
          {hasFailed && <RetryOverlay retry={retry} />}
        </View>
      ) : (
        topics.map((topic, place) => (
          <View key={place} style={styles.row}>
            <SVGView source={SvgAssets.tickCheckMarkIcon} width={18} height={18} />
            <AppText type={TextType.SNORMAL} style={[styles.text, styles.topic]}>
              {topic}
            </AppText>
          </View>
        ))
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  box: { padding: 16, gap: 10, borderRadius: 8, backgroundColor: '#E8E9F5' },
  text: { color: Theme.COREGREY1 },
  row: { flexDirection: 'row', gap: 8 },
  topic: { flexShrink: 1 },
});
