import { View } from 'react-native';
import { ArtifactsSearchResultView } from '../search/results/ArtifactsSearchResultView';
import { kindSwitchStyle } from './kindSwitchStyle';
import { type LearningKind, nextKind, type OfferedKinds } from './learningKind';
import { MySkillLearning, type MySkillLearningProps } from './MySkillLearning';
import { RenderTopFilter } from './RenderTopFilter';

interface LearningListsProps extends MySkillLearningProps {
  offered: OfferedKinds;
  kind: LearningKind | null;
  onChangeKind: (kind: LearningKind) => void;
  buttonHeight?: number;
}

/** Lists the modules or content items of a skill that the learner is enrolled in. */
export function LearningLists({ offered, kind, onChangeKind, buttonHeight, ...list }: LearningListsProps) {
  return (
    <>
      <View style={kindSwitchStyle}>
        <RenderTopFilter
          isModulesAvailable={offered.modules}
          isArtefactAvailable={offered.artefacts}
          moduleSelected={kind === 'modules'}
          artefactSelected={kind === 'artefacts'}
          onPress={(pressed) => onChangeKind(nextKind(kind, pressed, offered))}
          buttonHeight={buttonHeight}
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
    </>
  );
}
