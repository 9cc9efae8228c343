import type { Navigation } from '../../../core/Navigation';
import { ArtifactModule } from '../../../models/module/ArtifactModule';
import { Module } from '../../../models/module/Module';
import { ViewSource } from '../../../models/recommendations/ViewSource';
import { ArtifactsSearchResultItem } from '../../../modules/cards/ArtifactsSearchResultItem';
import { gridCardHeight } from '../../../modules/cards/cardSizes';
import { ExploreModuleItemView } from '../../../modules/cards/ExploreModuleItemView';
import { LearningContentCard } from '../../../search/learningContent/LearningContentCard';
import { isContentItem, type PickedModule } from './pickedModules';

interface ModuleToPickProps {
  entry: PickedModule;
  navigation: Navigation;
  /** Only read when the card first appears: after that, it keeps its own mark. */
  isPicked?: boolean;
  /** True in the list of picked modules, where a press removes the module. */
  isPreview?: boolean;
  /** Without this, the card only shows the module. */
  onPress?: () => void;
}

/** A card of a module for a coaching. */
export function ModuleToPick({ entry, navigation, isPicked, isPreview = false, onPress }: ModuleToPickProps) {
  const canPress = onPress !== undefined;
  if (isContentItem(entry)) {
    return (
      <LearningContentCard
        // `userStatus` is the coach's own progress, which says nothing about the learner.
        rowData={{ ...entry, userStatus: undefined }}
        isSelectionEnabled
        isPreview={isPreview}
        canEdit={canPress}
        selected={isPicked}
        onPressSelectTag={onPress}
      />
    );
  }
  if (entry.moduleType === Module.ModuleTypes.ARTIFACT) {
    const { moduleId: id, name: title, moduleImageUrl: image_url } = entry;
    return (
      <ArtifactsSearchResultItem
        artifactItem={new ArtifactModule({ id, title, image_url })}
        navigation={navigation}
        viewSource={ViewSource.JOURNEY}
        canShowSkillName={false}
        itemHeight={gridCardHeight(false, false)}
      />
    );
  }
  return (
    <ExploreModuleItemView
      moduleData={entry}
      navigation={navigation}
      scrollTypeHorizontal={false}
      showEnrollButton={false}
      canShowEnrolledLabel={false}
      isNavigationAllowed={false}
      isSelectionEnabled={canPress}
      defaultSelection={isPreview || isPicked}
      canEdit={isPreview}
      onPressSelectTag={onPress}
    />
  );
}
