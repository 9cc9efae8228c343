import { useRef, useState } from 'react';
import { monotonicTime } from '../../core/dates/measuredTime';
import { createTaskQueue } from '../../core/lib/createTaskQueue';
import { readRecord } from '../../core/lib/readValues';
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

/** In milliseconds. If a request takes longer, the next one will most likely take as long. */
const PATIENCE = 10_000;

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
  /** Whether the last request took long, with or without a reply. */
  const isSlow = useRef(false);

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
      if (isSlow.current && newestPost.current !== given && !isCompleting) return;
      const start = monotonicTime();
      try {
        await (isCompleting
          ? completeReporteeAssessment(given)
          : setManagerRatingForReportee({ ...given, status }));
      } catch (failure) {
        // The newer request that follows may succeed.
        if (newestPost.current !== given && !isCompleting) return;
        throw failure;
      } finally {
        isSlow.current = monotonicTime() - start > PATIENCE;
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
