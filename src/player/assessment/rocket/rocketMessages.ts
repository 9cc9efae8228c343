import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import type { AssessmentState } from '../state/assessmentState';

const words = () => CurrentLanguage.Language.mySkills;
const right = () => words().rocketAnalogy.correctAnswerMessages;
const wrong = () => words().rocketAnalogy.wrongAnswerMessages;

const correctMessages = [
  () => [`${right().firstRight.one} 🎉`, `${right().firstRight.two} 🚀`, `${right().firstRight.three} 🎯`],
  () => [`${right().secondRight.one} 👏`, `${right().secondRight.two} 🔥`, `${right().secondRight.three} 🚀`],
  () => [
    `${right().thirdRight.one} 🔥🔥🔥`,
    `${right().thirdRight.two} 💥💥`,
    `${right().thirdRight.three} 🎯`,
  ],
  () => {
    const { one, two, three, four, five, six, seven, eight, nine, ten } = right().beyond;
    return [
      ...[`${one} 🚀`, `${two} 💡`, `${three} 🔥`, `${four} 🎯`, `${five} 🌟🚀`],
      ...[`${six} ⭐`, `${seven} ⚡`, `${eight} 🚀`, `${nine} 🌊`, `${ten} 🏆`],
    ];
  },
];

const wrongMessages = [
  () => {
    const { one, two, three, four } = wrong().firstWrong;
    return [`${one} 💡`, `${two} 🌟🎯`, `${three} 🚀`, `${four} 💡`];
  },
  () => {
    const { one, two, three, four } = wrong().secondWrong;
    return [`${one} 🎯`, `${two} 💥`, `${three} 🚀`, `${four} 🌟`];
  },
];

const anyOf = (messages: string[]) => messages[Math.floor(Math.random() * messages.length)];

export const openingMessage = () => `${words().adaptiveAssessment.giveYourBestShot} 🌟`;
export const previewMessage = () => `${words().adaptiveAssessment.findWhereYouStand} 🚀`;

export function getInfoMessage(
  { isCorrect, streakCount, lifeLinesAvailable }: AssessmentState,
  isAtTop: boolean,
): string {
  if (isCorrect) {
    if (isAtTop) return words().rocketAnalogy.expertMessage;
    // `streakCount` does not include this answer yet. The first right answer always gets the same message.
    if (streakCount === 0) return correctMessages[0]()[0];
    return anyOf(correctMessages[Math.min(streakCount, correctMessages.length) - 1]());
  }
  if (lifeLinesAvailable === 0) return words().rocketAnalogy.assessmentWrap;
  return anyOf(wrongMessages[2 - lifeLinesAvailable]());
}
