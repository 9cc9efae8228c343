import { useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { ExploreTabNewSearchView } from '../../search/ExploreTabNewSearchView';
import { ArtifactsSearchResultView } from '../../search/results/ArtifactsSearchResultView';
import { ModuleSearchResultsView } from '../../search/results/ModuleSearchResultsView';
import { LoadingMask } from '../../ui/LoadingMask';
import { EmptyExploreView } from '../EmptyExploreView';
import type { ExploreStatus } from '../exploreStatus';
import { firstKind, type LearningKind, nextKind } from '../learningKind';
import { RenderTopFilter } from '../RenderTopFilter';
import { tabStyles } from './tabStyles';

interface ExploreTabProps {
  skillId: number;
  navigation: any;
  isFromAddSkill?: boolean;
  status: ExploreStatus;
  /** It may still turn out otherwise. */
  isStatusKnown: boolean;
}

function BothLists({ skillId, navigation, isFromAddSkill, status }: ExploreTabProps) {
  const [chosen, setChosen] = useState<LearningKind | null>(null);
  const offered = { modules: status.isExploreModule, artefacts: status.isExploreArtefact };
  const kind = chosen ?? firstKind(offered);
  const common = { skillId, navigation, isFromAddSkill, searchText: '' };
  return (
    <>
      <View style={tabStyles.kinds}>
        <RenderTopFilter
          isModulesAvailable={offered.modules}
          isArtefactAvailable={offered.artefacts}
          moduleSelected={kind === 'modules'}
          artefactSelected={kind === 'artefacts'}
          onPress={(pressed) => setChosen(nextKind(kind, pressed, offered))}
        />
      </View>
      {kind === 'artefacts' && <ArtifactsSearchResultView {...common} canShowSkillName />}
      {kind === 'modules' && <ModuleSearchResultsView {...common} toExcludeEnrolledModules />}
    </>
  );
}

/** What else there is to learn for a skill. */
export function ExploreTab(props: ExploreTabProps) {
  const { height } = useWindowDimensions();
  if (!props.status.isShowExploreTab) return <EmptyExploreView navigation={props.navigation} />;
  const content = () => {
    if (ApplicationSettingsHelper.isLumettaSearchEnabled) {
      return <ExploreTabNewSearchView skillId={props.skillId} />;
    }
    return props.isStatusKnown ? <BothLists {...props} /> : <LoadingMask />;
  };
  return <View style={{ height: height / 1.2, marginBottom: 10 }}>{content()}</View>;
}
