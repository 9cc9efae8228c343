import { type StyleProp, View, type ViewStyle } from 'react-native';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { Skill } from '../../models/Skill';
import { loadable } from '../../shell/loadable';
import type { CardGridProps } from '../../ui/cards/CardGrid';
import { CardStrip, type StripHandle } from '../../ui/cards/CardStrip';
import { widgetStripStyle } from '../../ui/cards/widgetStripStyle';
import { SkillListItem } from './SkillListItem';

const Grid = loadable<CardGridProps<Skill>>(async () => (await import('../../ui/cards/CardGrid')).CardGrid);

interface SkillListViewWithoutProgramsFilterViewProps {
  skillsData?: Skill[];
  /** One row instead of a grid. */
  horizontal?: boolean;
  /** For the grid only. */
  numberOfColumns?: number;
  refreshing?: boolean;
  onRefresh?: () => void;
  onPress: (skill: Skill) => void;
  /** Called with the row's handle, and with null when the row unmounts. */
  onReceivingListRef?: (rendered: { listRef: StripHandle | null }) => void;
  listContainerStyle?: StyleProp<ViewStyle>;
  listContentContainer?: StyleProp<ViewStyle>;
}

const keyOf = ({ skillId }: Skill) => String(skillId);

/** Skills as cards in a row or a grid. */
export function SkillListViewWithoutProgramsFilterView(props: SkillListViewWithoutProgramsFilterViewProps) {
  const { skillsData = [], horizontal = false, numberOfColumns = 2, onPress } = props;
  const renderCard = (skill: Skill) => (
    <SkillListItem
      key={keyOf(skill)}
      rowData={skill}
      horizontal={horizontal}
      onPress={() => onPress(skill)}
    />
  );
  if (!horizontal) {
    return (
      <Grid
        items={skillsData}
        keyExtractor={keyOf}
        renderCard={renderCard}
        numberOfColumns={numberOfColumns}
        isRefreshing={props.refreshing}
        refresh={props.onRefresh}
        containerStyle={props.listContainerStyle}
        contentStyle={props.listContentContainer}
      />
    );
  }
  return (
    <View style={[styles.row, props.listContainerStyle]}>
      <CardStrip
        cards={skillsData.map(renderCard)}
        onRendered={props.onReceivingListRef}
        contentStyle={[widgetStripStyle, props.listContentContainer]}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({ row: { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR } });
