import { View } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import { gridColumns } from '../../ui/cards/gridColumns';
import { progressProps } from '../../ui/progressProps';
import { Touchable } from '../../ui/Touchable';
import { usePageWidth } from '../../ui/usePageWidth';
import { LearningCardFace, learningCardStyle } from '../LearningCardFace';
import { getDurationText, getIconBasedOnModuleType } from '../learningItems';
import { cardFieldsOf, type Enrollment, isContentItem } from './enrollments';

interface ModuleCardProps {
  data: Enrollment;
  onCardClicked: (isContentItem: boolean, item: Enrollment) => void;
  isHorizontal?: boolean;
}

const ROW_WIDTH = 220;
/** Space that each card of a grid leaves free. */
const MARGIN = 23;

/** A card for a module or content item in which the learner is enrolled, with their progress. */
export function ModuleCard({ data, onCardClicked, isHorizontal = false }: ModuleCardProps) {
  const width = usePageWidth();
  const { kind, seconds, completion, ...face } = cardFieldsOf(data);
  return (
    <Touchable
      rippleInForeground
      onPress={() => onCardClicked(isContentItem(data), data)}
      style={[styles.card, { width: isHorizontal ? ROW_WIDTH : width / gridColumns() - MARGIN }]}
    >
      <LearningCardFace
        {...face}
        facts={[
          { icon: getIconBasedOnModuleType(kind), text: getDurationText(seconds) },
          { icon: SvgAssets.hourGlassSvg, text: `${completion}%` },
        ]}
      />
      <View {...progressProps(completion / 100, face.title)} style={styles.track}>
        <View style={[styles.progress, { width: `${completion}%` }]} />
      </View>
    </Touchable>
  );
}

const styles = AppStyleSheet.create({
  card: learningCardStyle,
  track: { height: 6 },
  progress: { height: '100%', backgroundColor: CurrentTheme.Theme.MODULE_SURVEY_COLOR },
});
