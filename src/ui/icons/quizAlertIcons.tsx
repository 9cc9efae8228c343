import { Path, Rect } from '../svg';
import { type DrawnIconProps, FixedSurface } from './IconSurface';

const BADGE =
  'M22.2 5.5Q33.5-1 44.8 5.5l7.3 4.2q11.3 6.5 11.3 19.5v8.5q0 13-11.3 19.5l-7.3 4.3q-11.3 6.5-22.6 0l-7.3-4.3Q3.6 50.7 3.6 37.7v-8.5q0-13 11.3-19.5z';

export const WarningSvg = ({ fill = '#DA3832', ...rest }: DrawnIconProps) => (
  <FixedSurface size={[67, 67]} {...rest}>
    <Path
      d={`${BADGE}M33.5 16a4 4 0 0 0-4 4.3l1 15.4a3 3 0 0 0 6 0l1-15.4a4 4 0 0 0-4-4.3zM33.5 43a3.8 3.8 0 1 0 0 7.6 3.8 3.8 0 0 0 0-7.6z`}
      fill={fill}
      fillRule="evenodd"
    />
  </FixedSurface>
);

export const QuestionConfirmationSvg = ({ fill = '#EA8701', ...rest }: DrawnIconProps) => (
  <FixedSurface size={[67, 67]} {...rest}>
    <Path d={BADGE} fill={fill} />
    <Rect x={15} y={15} width={37} height={37} rx={9} fill="#2D3A4F" />
    <Path
      d="M33.5 20a13.5 13.5 0 1 0 0 27 13.5 13.5 0 0 0 0-27zM33.5 25.6a5.2 5.2 0 0 0-5.2 5h2.8a2.4 2.4 0 1 1 3.8 2c-1.5 1-2.8 2-2.8 4.3h2.8c0-1 .7-1.6 1.7-2.3a5.2 5.2 0 0 0-3.1-9zM32 38.8h3v3h-3z"
      fill={fill}
      fillRule="evenodd"
    />
  </FixedSurface>
);

const ROSETTE =
  'M11 1.8A3 3 0 0 1 16.4 3.6 3 3 0 0 1 19.7 8.2 3 3 0 0 1 19.7 13.8 3 3 0 0 1 16.4 18.4 3 3 0 0 1 11 20.2 3 3 0 0 1 5.6 18.4 3 3 0 0 1 2.3 13.8 3 3 0 0 1 2.3 8.2 3 3 0 0 1 5.6 3.6 3 3 0 0 1 11 1.8z';

export const InfoBannerSvg = ({ fill = '#4285F6', ...rest }: DrawnIconProps) => (
  <FixedSurface size={[22, 22]} {...rest}>
    <Path d={ROSETTE} fill={fill} />
  </FixedSurface>
);
