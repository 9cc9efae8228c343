import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { Module } from '../../models/module/Module';
import { calculateAverageScore, summarizeResults, translateResult } from './assessmentFigures';
import type { ArtefactReport, LearnerModuleReport } from './requests';

export interface Figure {
  icon: string;
  /** True for an icon from the public icon font, not from the app's own. */
  isPublished?: boolean;
  text: string;
}

/** Two columns of figures. */
type Figures = [Figure[], Figure[]];

const { ModuleTypes, ModuleTypesName } = Module;

export function getModuleTypeText({ moduleType, moocCourseProviderName }: LearnerModuleReport): string {
  const { filter, terms } = CurrentLanguage.Language;
  switch (moduleType) {
    case ModuleTypes.SELFPACED:
    case ModuleTypesName.SELF_PACED:
      return fillTerms(terms.selfPacedModule);
    case ModuleTypes.CLASSROOM:
    case ModuleTypesName.CLASSROOM:
      return fillTerms(terms.classroomModule);
    case ModuleTypes.LIVE:
    case ModuleTypesName.LIVE:
      return fillTerms(terms.liveModule);
    case ModuleTypes.MOOC:
    case ModuleTypesName.MOOC:
      return moocCourseProviderName || fillTerms(filter.moocTitle);
    default:
      return '';
  }
}

const withValue = (value: string | number, label: string) => `${value} ${label}`;

function averageFigure(score: string | undefined): Figure {
  const { averageScore } = CurrentLanguage.Language.learnerAnalytics;
  return {
    icon: ImageAssets.averageScore,
    text:
      score === undefined
        ? `${averageScore} : ${CurrentLanguage.Language.common.notAvailable}`
        : withValue(score, averageScore),
  };
}

const unknownResult = () => {
  const { common, filter, peopleAnalytics } = CurrentLanguage.Language;
  return `${peopleAnalytics.assessmentsShort}. ${filter.statusText} : ${common.notAvailable}`;
};

/** `hasPoints` is for the learner's own modules, whose reports have points and `assessmentDetails`. */
export function figuresOfModule(module: LearnerModuleReport, hasPoints: boolean): Figures {
  const { peopleAnalytics, learnerAnalytics } = CurrentLanguage.Language;
  const { assessmentDetails, assessmentCount, result, assessmentScore } = module;
  const assessments = (count: number): Figure => ({
    icon: ImageAssets.assessments,
    text: withValue(count, peopleAnalytics.enrolledAssessmentsShort),
  });
  const results = (summary: string | null | undefined): Figure => ({
    icon: ImageAssets.assessmentSVG,
    text: summary ? fillTerms(peopleAnalytics.resultOfAssessments, { result: summary }) : unknownResult(),
  });
  if (!hasPoints) {
    // The server sends -1 when there is no score.
    const hasScore = (assessmentScore ?? -1) !== -1;
    return [
      [assessments(assessmentCount ?? 0), results(translateResult(result))],
      [averageFigure(hasScore ? String(assessmentScore) : undefined)],
    ];
  }
  const average = calculateAverageScore(assessmentDetails);
  const summary = summarizeResults(assessmentDetails);
  return [
    [
      assessments(assessmentDetails?.length ?? 0),
      results(average === undefined || summary === '-' ? undefined : summary),
    ],
    [
      averageFigure(average === undefined ? undefined : `${average}%`),
      {
        icon: ImageAssets.leaderBoardUnfilledSVG,
        text: withValue(Math.round(Number(module.leaderBoardPoint) || 0), learnerAnalytics.pointsEarned),
      },
    ],
  ];
}

/** A number with its unit. Text that isn't a number is shown as it is. */
function minutes(value: string | number | null | undefined): string {
  if (!value) return '-';
  const read = typeof value === 'string' ? Number.parseInt(value, 10) : value;
  if (Number.isNaN(read)) return String(value);
  return read === 0 ? '-' : `${read} ${CurrentLanguage.Language.artifact.minText}`;
}

export function figuresOfArtefact(artefact: ArtefactReport): Figures {
  const { filter } = CurrentLanguage.Language;
  const { estimatedDuration, timeSpent, rating, artifactType } = artefact;
  const figure = (icon: string, label: string, value: string): Figure => ({
    icon,
    isPublished: true,
    text: `${fillTerms(label)}: ${value}`,
  });
  return [
    [
      figure('clock-time-three-outline', filter.duration, minutes(estimatedDuration)),
      figure('star-outline', filter.Ratings, rating ? `${rating}/5` : '-'),
    ],
    [
      figure('timer-outline', filter.timeSpent, minutes(timeSpent)),
      figure('file-document-edit-outline', filter.type, artifactType || '-'),
    ],
  ];
}
