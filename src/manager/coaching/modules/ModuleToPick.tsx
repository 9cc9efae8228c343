import type { Navigation } from '../../../core/Navigation';
import { ArtifactModule } from '../../../models/module/ArtifactModule';
import { Module } from '../../../models/module/Module';
import { ViewSource } from '../../../models/recommendations/ViewSource';
import { ArtifactsSearchResultItem } from '../../../modules/cards/ArtifactsSearchResultItem';
import { ExploreModuleItemView } from '../../../modules/cards/ExploreModuleItemView';
import { LearningContentCard } from '../../../search/learningContent/LearningContentCard';
import { isContentItem, type PickedModule } from './pickedModules';

interface ModuleToPickProps {
  entry: PickedModule;
  navigation: Navigation;
  /** When the card is made: from then on it keeps its own mark. */
  isPicked?: boolean;
  /** Picked before: a press takes it out again. */
  isPreview?: boolean;
  /** Without it, the card only shows what there is. */
  onPress?: () => void;
}

/** A card of a module for a coaching. */
export function ModuleToPick({ entry, navigation, isPicked, isPreview = false, onPress }: ModuleToPickProps) {
  const canPress = onPress !== undefined;
  if (isContentItem(entry)) {
    return (
      <LearningContentCard
        // How far the coach is with it says nothing about the learner.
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
