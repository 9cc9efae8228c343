import { memo, useMemo } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import type { Navigation } from '../../core/Navigation';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ArtifactModule } from '../../models/module/ArtifactModule';
import { Module } from '../../models/module/Module';
import type { ModuleRecord } from '../../models/module/ModuleFields';
import { ViewSource } from '../../models/recommendations/ViewSource';
import { loadable } from '../../shell/loadable';
import { AppText, TextType } from '../../ui/AppText';
import { CardStrip, type StripHandle } from '../../ui/cards/CardStrip';
import { ListEmptyView } from '../../ui/cards/ListEmptyView';
import { ArtifactsSearchResultItem } from '../cards/ArtifactsSearchResultItem';
import { gridCardHeight, stripCardHeight } from '../cards/cardSizes';
import { ExploreModuleItemView, type ExploreModuleItemViewProps } from '../cards/ExploreModuleItemView';
import { toModule } from '../cards/toModule';
import { ExploreGroupHeaderForModulesUnderSkill } from './ExploreGroupHeaderForModulesUnderSkill';

// Loaded on demand: the home shows only strips, which don't need the code of a grid.
const Grid = loadable(async () => (await import('../cards/ModuleCardGrid')).ModuleCardGrid);

type CardProps = Pick<
  ExploreModuleItemViewProps,
  | 'canShowSkillName'
  | 'showEnrollButton'
  | 'recommended'
  | 'category'
  | 'isFromAddSkill'
  | 'isFromSearch'
  | 'updateModuleEnrollmentStatus'
  | 'onModuleItemClicked'
  | 'onModuleItemClose'
>;

export interface ExploreModuleListingUnderASkillProps extends CardProps {
  /** Modules, content items, or plain records of modules. */
  modules: (Module | ModuleRecord)[];
  navigation: Navigation;
  /** Whether the cards form a strip; otherwise they form a grid. */
  scrollTypeHorizontal?: boolean;
  listHeading?: string | null;
  /** Named in the heading. */
  skillName?: string;
  hideHeading?: boolean;
  /** Shows `listHeading` alone on one line, without the skill's name. */
  showOnlyListHeading?: boolean;
  hideBorder?: boolean;
  /** Whether the cards are the results of a search. */
  isInResultsMode?: boolean;
  /** If false, `modules` must already be `Module` objects. They are used as they are, without a copy. */
  updateModuleModel?: boolean;
  itemContainerStyle?: StyleProp<ViewStyle>;
  listContentContainer?: StyleProp<ViewStyle>;
  contentContainerStyle?: StyleProp<ViewStyle>;
  /** Only for grids. */
  onEndReached?: () => void;
  onRendered?: (rendered: { listRef: StripHandle | null }) => void;
  /** The place that content items are opened from, one of `ArtifactModule.ViewSource`. */
  viewSource?: string;
}

const isContentItem = (module: Module): module is ArtifactModule =>
  module.moduleType === Module.ModuleTypes.ARTIFACT;

function Heading(props: ExploreModuleListingUnderASkillProps) {
  const { listHeading, skillName, showOnlyListHeading } = props;
  if (!showOnlyListHeading) {
    return <ExploreGroupHeaderForModulesUnderSkill headingText={listHeading} groupName={skillName} />;
  }
  return (
    <AppText type={TextType.BOLD} numberOfLines={1} accessibilityRole="header" style={styles.heading}>
      {listHeading}
    </AppText>
  );
}

function EmptyList({ listHeading, skillName, isInResultsMode }: ExploreModuleListingUnderASkillProps) {
  const { exploreSearchResultEmpty, searchResultsNotAvailable } = CurrentLanguage.Language.explore.emptyView;
  return (
    <View style={styles.list}>
      {listHeading ? (
        <ExploreGroupHeaderForModulesUnderSkill headingText={listHeading} groupName={skillName} />
      ) : null}
      <ListEmptyView
        icon={SvgAssets.moduleEmptyVIEW}
        text={isInResultsMode ? exploreSearchResultEmpty : searchResultsNotAvailable}
        ctrStyle={styles.empty}
      />
    </View>
  );
}

/** Modules and content items as cards, in a strip or a grid. */
export const ExploreModuleListingUnderASkill = memo(function ExploreModuleListingUnderASkill(
  props: ExploreModuleListingUnderASkillProps,
) {
  const { modules: entries, navigation, scrollTypeHorizontal = true, updateModuleModel = true } = props;
  const { canShowSkillName = true, isInResultsMode = false, viewSource = ViewSource.RECOMMENDED } = props;
  const modules = useMemo(
    () => (updateModuleModel ? entries.map(toModule) : (entries as Module[])),
    [entries, updateModuleModel],
  );
  if (modules.length === 0) return <EmptyList {...props} />;

  const { itemContainerStyle: containerStyle, recommended, category, isFromAddSkill } = props;
  const common = { navigation, containerStyle, canShowSkillName, recommended, category, isFromAddSkill };
  const itemHeight =
    (scrollTypeHorizontal && stripCardHeight(containerStyle)) ||
    gridCardHeight(isInResultsMode, canShowSkillName);
  const renderItem = (module: Module, index = 0) =>
    isContentItem(module) ? (
      <ArtifactsSearchResultItem
        key={`${module.moduleId}-${index}`}
        {...common}
        artifactItem={module}
        itemHeight={itemHeight}
        viewSource={viewSource}
      />
    ) : (
      <ExploreModuleItemView
        key={`${module.moduleId}-${index}`}
        {...common}
        moduleData={module}
        scrollTypeHorizontal={scrollTypeHorizontal}
        canShowActivityName={isInResultsMode}
        showEnrollButton={props.showEnrollButton}
        updateModuleEnrollmentStatus={props.updateModuleEnrollmentStatus}
        onModuleItemClicked={props.onModuleItemClicked}
        onModuleItemClose={props.onModuleItemClose}
        isFromSearch={props.isFromSearch}
      />
    );

  if (!scrollTypeHorizontal) {
    return (
      <View style={styles.list}>
        <Grid
          modules={modules}
          renderItem={renderItem}
          onEndReached={props.onEndReached}
          contentContainerStyle={props.contentContainerStyle}
        />
      </View>
    );
  }
  return (
    <View>
      {!props.hideHeading && <Heading {...props} />}
      <CardStrip
        cards={modules.map(renderItem)}
        contentStyle={props.listContentContainer}
        onRendered={props.onRendered}
      />
      {!props.hideBorder && <View style={styles.border} />}
    </View>
  );
});

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  list: { flex: 1 },
  heading: { marginTop: 15, marginHorizontal: 15, color: Theme.TEXTCOLORFOUR },
  empty: { marginTop: 50 },
  border: { height: 1, backgroundColor: Theme.PALEGREYTWO },
});
