import { useWindowDimensions, View } from 'react-native';
import { ArtifactsSearchResultView } from '../../search/results/ArtifactsSearchResultView';
import { type LearningKind, nextKind, type OfferedKinds } from '../learningKind';
import { MySkillLearning, type MySkillLearningProps } from '../MySkillLearning';
import { RenderTopFilter } from '../RenderTopFilter';
import { tabStyles } from './tabStyles';

interface LearningTabProps extends MySkillLearningProps {
  offered: OfferedKinds;
  kind: LearningKind | null;
  onChangeKind: (kind: LearningKind) => void;
}

/** What the learner has taken up for a skill. */
export function LearningTab({ offered, kind, onChangeKind, ...list }: LearningTabProps) {
  const { height } = useWindowDimensions();
  return (
    <View style={{ height: height / 1.2 }}>
      <View style={tabStyles.kinds}>
        <RenderTopFilter
          isModulesAvailable={offered.modules}
          isArtefactAvailable={offered.artefacts}
          moduleSelected={kind === 'modules'}
          artefactSelected={kind === 'artefacts'}
          onPress={(pressed) => onChangeKind(nextKind(kind, pressed, offered))}
        />
      </View>
      {kind === 'artefacts' && (
        <ArtifactsSearchResultView
          isFetchArtefact
          filterEnrolledArtifacts
          canShowSkillName
          skillId={list.skillId}
          navigation={list.navigation}
        />
      )}
      {kind === 'modules' && <MySkillLearning {...list} />}
    </View>
  );
}
