import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { SvgAssets } from '../../../core/theme/SvgAssets';

const texts = CurrentLanguage.Language.mySkills.adaptiveAssessment.instructions;

export const Instructions = [
  {
    icon: SvgAssets.puzzleIcon,
    title: texts.title1,
    description: texts.description1,
    iconColor: '#BE5DE0',
    bgColor: '#F6DDFF',
  },
  {
    icon: SvgAssets.timerIcon,
    title: texts.title2,
    description: texts.description2,
    iconColor: '#E59154',
    bgColor: '#FFE5D2',
  },
  {
    icon: SvgAssets.quizIcon,
    title: texts.title3,
    description: texts.description3,
    iconColor: '#5E6DEF',
    bgColor: '#E6E9FF',
  },
];

export type Instruction = (typeof Instructions)[number];
