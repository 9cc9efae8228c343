import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { type SvgAsset, SvgAssets } from '../../../core/theme/SvgAssets';
import { plainText } from '../../../ui/html/plainText';
import type { InstructionsRecord } from '../records';

export interface Instruction {
  svg: SvgAsset;
  instructionText: string;
  isHtml?: boolean;
}

const texts = () => CurrentLanguage.Language.quizRevamp.instructions;

export const getQuestionLabel = (count: number) =>
  Number(count) === 1 ? texts().questionSingular : texts().questionPlural;

export function getQuizTypeInstructionUIConfig(
  quizLimitMinutes: number,
  totalQuestions: number,
): Instruction {
  const text = quizLimitMinutes > 0 ? texts().timedQuiz : texts().unTimedQuiz;
  const questionLabel = getQuestionLabel(totalQuestions);
  return {
    svg: SvgAssets.quizTimed,
    instructionText: fillTerms(text, { totalQuestions, quizLimitMinutes, questionLabel }),
  };
}

/** "It has 3 sections: 4 questions in A, 3 questions in B and 1 question in C." */
export function getSectionDetailsInstructionUIConfig(
  sectionSummary: InstructionsRecord['sectionSummary'],
  totalSections: number,
): Instruction {
  const { numberOfSections, numberOfQuestionsInSection, and } = texts();
  const phrases = sectionSummary.map(({ name, totalQuestion }) =>
    fillTerms(numberOfQuestionsInSection, {
      sectionName: name,
      totalQuestion,
      questionLabel: getQuestionLabel(totalQuestion),
    }),
  );
  const last = phrases.pop() ?? '';
  const list = phrases.length > 0 ? `${phrases.join(', ')} ${and} ${last}` : last;
  return {
    svg: SvgAssets.quizSection,
    instructionText: `${fillTerms(numberOfSections, { totalSections })} ${list}.`,
  };
}

export function instructionItems(record: InstructionsRecord): Instruction[] {
  const { quizLimitMinutes, totalQuestion, totalSection, sectionSummary, customInstruction } = record;
  const items = [getQuizTypeInstructionUIConfig(quizLimitMinutes, totalQuestion)];
  if (record.isShowSubmittedInstruction) {
    items.push({ svg: SvgAssets.quizFocus, instructionText: texts().revealAnswer });
  }
  if (!record.hideSection && totalSection > 1) {
    items.push(getSectionDetailsInstructionUIConfig(sectionSummary ?? [], totalSection));
  }
  items.push({ svg: SvgAssets.internetConnection, instructionText: texts().stableInternetConnection });
  // Editors leave an empty paragraph where a text was deleted.
  if (customInstruction && (plainText(customInstruction).trim() || /<img/i.test(customInstruction))) {
    items.push({ svg: SvgAssets.customInstruction, instructionText: customInstruction, isHtml: true });
  }
  return items;
}
