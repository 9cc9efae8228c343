import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ScreenProps } from '../../shell/registry';
import { ListEmptyView } from '../../ui/cards/ListEmptyView';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { getLevelDescription } from '../skillRequests';
import {
  getManagerRatingForReportee,
  getPendingAssessments,
  isRequestAnswered,
  isSelfRating,
} from './requests';
import { SkillRatingList } from './SkillRatingList';

const getSelfRatings = async () => (await getPendingAssessments()).filter(isSelfRating);

/** Here learners rate their own skills, and managers those of a reportee. */
export function SkillRatingListView({ navigation, route }: ScreenProps<'SKILL_RATING_LIST_VIEW'>) {
  const { allAssessmentSkills, isManagerView = false, skillAssessmentGroupId = '' } = route.params ?? {};
  const groupId = isManagerView ? skillAssessmentGroupId : undefined;
  const load = useLoad({
    key: ['ratedSkills', route.key, groupId],
    load: async () => {
      const [skills, competencyLevels, isAnswered] = await Promise.all([
        allAssessmentSkills ??
          (groupId === undefined ? getSelfRatings() : getManagerRatingForReportee(groupId)),
        getLevelDescription(),
        groupId !== undefined && isRequestAnswered(groupId),
      ]);
      return { skills, competencyLevels, isAnswered };
    },
    // The rating bars save what they show, which would reopen an answered request.
    isEmpty: ({ skills, competencyLevels, isAnswered }) =>
      isAnswered || skills.length === 0 || competencyLevels.length === 0,
  });
  const { module, mySkills } = CurrentLanguage.Language;
  return (
    <DataFetchAndDisplayPattern
      {...load}
      showEmptyData={() => (
        <ListEmptyView
          icon={SvgAssets.noAssessmentRequest}
          text={load.data?.isAnswered ? module.approvalAlreadyGiven : mySkills.noPendingAssessment}
        />
      )}
      showData={() =>
        load.data && (
          <SkillRatingList
            key={groupId}
            navigation={navigation}
            groupId={groupId}
            skills={load.data.skills}
            competencyLevels={load.data.competencyLevels}
          />
        )
      }
    />
  );
}
