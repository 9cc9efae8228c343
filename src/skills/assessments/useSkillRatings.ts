import { useRef, useState } from 'react';
import { createTaskQueue } from '../../core/lib/createTaskQueue';
import { readRecord } from '../../core/lib/readValues';
import { hasReply } from '../../core/requests/failures';
import { useDraft } from '../../ui/useDraft';
import { showSkillFailure } from '../showSkillFailure';
import { AssessmentRequestStatus } from './AssessmentRequestStatus';
import {
  completeReporteeAssessment,
  type RatedSkill,
  type SavedRating,
  saveUserSelfAssessment,
  setManagerRatingForReportee,
} from './requests';
import { removeCompetencyLevel, storeAssessmentLevels } from './SkillAssessmentRequestHelper';

const levelsOf = (ratings: readonly { skillId: number; competencyLevel?: number }[]) =>
  new Map(ratings.map(({ skillId, competencyLevel }) => [skillId, competencyLevel ?? 0]));

/** The state of the rating screen. A manager's ratings are sent one by one, a learner's all at the end. */
export function useSkillRatings(
  given: readonly RatedSkill[],
  skillAssessmentGroupId: number | string | undefined,
) {
  const isManager = skillAssessmentGroupId !== undefined;
  /** Keeps unsent ratings if the session ends, which closes the screen without asking. */
  const draft = useDraft('skill ratings');
  const [skills, setSkills] = useState(() => {
    const kept = isManager ? {} : readRecord(draft.text);
    return given.map((skill) => ({
      ...skill,
      competencyLevel: kept[skill.skillId] ?? skill.competencyLevel,
    }));
  });
  /** Part of the bars' React keys: clearing all ratings has to mount new bars. */
  const [round, setRound] = useState(0);
  const [ratings, setRatings] = useState<readonly SavedRating[]>([]);
  const [heldByServer, setHeldByServer] = useState(() => levelsOf(given));
  // Several bars report their ratings before the next render, so `ratings` would be out of date.
  const newest = useRef(ratings);
  const [inTurn] = useState(createTaskQueue);
  const newestPost = useRef<object | null>(null);
  /** The last request got no reply, and the next ones may wait as long for theirs. */
  const isSilent = useRef(false);

  const keep = (changed: readonly SavedRating[]) => {
    newest.current = changed;
    setRatings(changed);
    if (isManager) return;
    const unsent = [...levelsOf(changed)].filter(
      ([skillId, level]) => level !== (heldByServer.get(skillId) ?? 0),
    );
    draft.write(JSON.stringify(Object.fromEntries(unsent)));
  };
  /** Sends one request at a time: a late change would reopen a request that has been completed. */
  const post = async (status: AssessmentRequestStatus) => {
    const sent = newest.current;
    const given = {
      skillAssessmentGroupId: skillAssessmentGroupId ?? '',
      assessmentResponsesToUpdate: sent,
    };
    newestPost.current = given;
    await inTurn(async () => {
      const isCompleting = status === AssessmentRequestStatus.COMPLETED;
      // A newer request contains these ratings, too.
      if (isSilent.current && newestPost.current !== given && !isCompleting) return;
      try {
        await (isCompleting
          ? completeReporteeAssessment(given)
          : setManagerRatingForReportee({ ...given, status }));
        isSilent.current = false;
      } catch (failure) {
        isSilent.current = !hasReply(failure);
        throw failure;
      }
      setHeldByServer(levelsOf(sent));
    });
  };
  const postProgress = () => {
    if (isManager && newest.current.length > 0) {
      post(AssessmentRequestStatus.IN_PROGRESS).catch(showSkillFailure);
    }
  };

  const rate = ({ skillId, assessmentId }: RatedSkill, competencyLevel: number) => {
    const rating = { skillId, competencyLevel, ...(isManager && { assessmentId }) };
    keep(storeAssessmentLevels(rating, newest.current));
    postProgress();
  };
  const clear = () => {
    keep(removeCompetencyLevel(newest.current));
    postProgress();
    setSkills(removeCompetencyLevel(skills));
    setRound(round + 1);
  };
  const forget = () => draft.write('');
  const complete = async () => {
    if (isManager) {
      await post(AssessmentRequestStatus.COMPLETED);
      return;
    }
    await saveUserSelfAssessment(newest.current);
    forget();
  };

  const ratedCount = ratings.filter(({ competencyLevel }) => competencyLevel > 0).length;
  return {
    skills,
    round,
    ratedCount,
    isComplete: ratedCount >= skills.length,
    hasUnsent: ratings.some((one) => (heldByServer.get(one.skillId) ?? 0) !== one.competencyLevel),
    rate,
    clear,
    complete,
    forget,
  };
}
