import type { ComponentType } from 'react';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import * as content from './contentIcons';
import type { DrawnIconProps } from './IconSurface';
import { QuestionConfirmationSvg, WarningSvg } from './quizAlertIcons';
import * as instruction from './quizInstructionIcons';
import * as theme from './quizThemeIcons';
import * as score from './scoreCardIcons';

/** The vector pictures that are components of their own. */
export const drawnIcons: { [Name in SvgAsset]?: ComponentType<DrawnIconProps> } = {
  moon: theme.MoonSvg,
  sun: theme.SunSvg,
  leftArrow: theme.LeftArrowSvg,
  leftStarGroup: theme.LeftStarGroupSvg,
  rightStarGroup: theme.RightStarGroupSvg,
  checked: theme.CheckedSvg,
  quizTimed: instruction.QuizTimedSvg,
  quizSection: instruction.QuizSectionSvg,
  quizFocus: instruction.QuizFocusSvg,
  customInstruction: instruction.CustomInstruction,
  internetConnection: instruction.InternetConnectionSvg,
  cancel: theme.CancelSvg,
  info: theme.InfoSvg,
  warning: WarningSvg,
  questionConfirmation: QuestionConfirmationSvg,
  scorecardLeftElementDark: score.ScoreCardLeftElementDarkSvg,
  scoreCardLeftElementLight: score.ScoreCardLeftElementLightSvg,
  scoreCardRightElementLight: score.ScoreCardRightElementLightSvg,
  scoreCardRightElementDark: score.ScoreCardRightElementDarkSvg,
  scoreCardCircleLight: score.ScoreCardCircleLightSvg,
  scoreCardCircleDark: score.ScoreCardCircleDarkSvg,
  scoreCardCircleBorderLight: score.ScoreCardCircleBorderLightSvg,
  scoreCardCircleBorderDark: score.ScoreCardCircleBorderDarkSvg,
  scoreCardTick: score.ScoreCardTickSvg,
  scoreCardFailRightElement: score.ScoreCardFailRightElementSvg,
  scoreCardFailLeftElement: score.ScoreCardFailLeftElementSvg,
  scoreCardFailCircle: score.ScoreCardFailCircleSvg,
  scoreCardFailCircleBorder: score.ScoreCardFailCircleBorderSvg,
  exploreSvg: content.ExploreSvg,
  skillsStartSvg: content.SkillsStartSvg,
  userSvg: content.UsersSvg,
  moduleSvg: content.ModulesSvg,
  clockSvg: content.ClockSvg,
  hourGlassSvg: content.HourGlassSvg,
  microphoneSvg: content.MicrophoneSvg,
  tickSvg: content.TickSvg,
};
