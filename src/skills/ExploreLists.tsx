import { useState } from 'react';
import { View } from 'react-native';
import type { Navigation } from '../core/Navigation';
import { ArtifactsSearchResultView } from '../search/results/ArtifactsSearchResultView';
import { ModuleSearchResultsView } from '../search/results/ModuleSearchResultsView';
import type { ExploreStatus } from './exploreStatus';
import { kindSwitchStyle } from './kindSwitchStyle';
import { firstKind, type LearningKind, nextKind } from './learningKind';
import { RenderTopFilter } from './RenderTopFilter';

interface ExploreListsProps {
  skillId: number;
  navigation: Navigation;
  status: ExploreStatus;
  searchText?: string;
  isFromAddSkill?: boolean;
  /** Leaves out content items that the learner is already enrolled in. */
  filterEnrolledArtifacts?: boolean;
  buttonHeight?: number;
}

/** Lists the modules or content items of a skill that the learner is not enrolled in. */
export function ExploreLists(props: ExploreListsProps) {
  const { skillId, navigation, status, searchText = '', isFromAddSkill } = props;
  const [chosen, setChosen] = useState<LearningKind | null>(null);
  const offered = { modules: status.isExploreModule, artefacts: status.isExploreArtefact };
  const kind = chosen ?? firstKind(offered);
  const common = { skillId, navigation, isFromAddSkill, searchText };
  return (
    <>
      <View style={kindSwitchStyle}>
        <RenderTopFilter
          isModulesAvailable={offered.modules}
          isArtefactAvailable={offered.artefacts}
          moduleSelected={kind === 'modules'}
          artefactSelected={kind === 'artefacts'}
          onPress={(pressed) => setChosen(nextKind(kind, pressed, offered))}
          buttonHeight={props.buttonHeight}
        />
      </View>
      {kind === 'artefacts' && (
        <ArtifactsSearchResultView
          {...common}
          canShowSkillName
          filterEnrolledArtifacts={props.filterEnrolledArtifacts}
        />
      )}
      {kind === 'modules' && <ModuleSearchResultsView {...common} toExcludeEnrolledModules />}
    </>
  );
}
