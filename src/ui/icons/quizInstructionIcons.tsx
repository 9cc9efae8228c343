import type { ReactNode } from 'react';
import { Circle, G, Path } from '../svg';
import { type DrawnIconProps, FixedSurface } from './IconSurface';

interface DiscProps {
  icon: DrawnIconProps;
  disc: string;
  shadow: string;
  tall?: boolean;
  children: ReactNode;
}

/** A white symbol on a coloured disc, with a long shadow to the lower right. */
const Disc = ({ icon, disc, shadow, tall = false, children }: DiscProps) => (
  <FixedSurface size={[25, tall ? 26 : 25]} {...icon}>
    <G transform={`translate(0 ${tall ? 0.5 : 0})`}>
      <Circle cx={12.5} cy={12.5} r={12.5} fill={disc} />
      <Path d="M17 8.76 24.44 16.2A12.5 12.5 0 0 1 16.2 24.44L8.5 16.74z" fill={shadow} />
      {children}
    </G>
  </FixedSurface>
);

const line = { stroke: 'white', strokeWidth: 1.5, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

export const QuizTimedSvg = (props: DrawnIconProps) => (
  <Disc icon={props} disc="#88BC56" shadow="#669E51">
    <Circle cx={12.5} cy={13.5} r={5.2} fill="white" />
    <Path d="M11 6h3M12.5 6v2M16.8 8.8l.9-.9" {...line} />
    <Path d="M12.5 10.6v3l1.8 1.2" {...line} stroke="#669E51" strokeWidth={1.3} />
  </Disc>
);

export const QuizSectionSvg = (props: DrawnIconProps) => (
  <Disc icon={props} disc="#009CD4" shadow="#0974B4">
    <Path
      d="M7.5 9.5h2.9a1.9 1.9 0 1 1 3.4 0h2.9v2.9a1.9 1.9 0 1 1 0 3.4v2.4H7.5v-2.6a1.9 1.9 0 1 0 0-3.2z"
      fill="white"
    />
  </Disc>
);

export const QuizFocusSvg = (props: DrawnIconProps) => (
  <Disc icon={props} disc="#F1D684" shadow="#DBA667" tall>
    <Circle cx={12.5} cy={12.5} r={4.6} {...line} />
    <Circle cx={12.5} cy={12.5} r={1.4} fill="white" />
    <Path d="M12.5 5.5v2.6M12.5 16.9v2.6M5.5 12.5h2.6M16.9 12.5h2.6" {...line} />
  </Disc>
);

export const CustomInstruction = (props: DrawnIconProps) => (
  <Disc icon={props} disc="#F2D463" shadow="#DFAD47">
    <Path
      d="M11.6 8.6v1.5c-1.3.3-2 1.1-2.1 2.3h2.1v4H7.4v-3.6c0-2.5 1.6-4 4.2-4.2zM17.6 8.6v1.5c-1.3.3-2 1.1-2.1 2.3h2.1v4h-4.2v-3.6c0-2.5 1.6-4 4.2-4.2z"
      fill="white"
    />
  </Disc>
);

export const InternetConnectionSvg = (props: DrawnIconProps) => (
  <Disc icon={props} disc="#5EB5AA" shadow="#2C9696" tall>
    <Circle cx={12.5} cy={16.6} r={1.6} fill="white" />
    <Path d="M9.3 13a4.6 4.6 0 0 1 6.4 0M6.8 10.2a8.2 8.2 0 0 1 11.4 0" {...line} strokeWidth={1.7} />
  </Disc>
);

export const NotesSvg = ({ fill = '#FFF', ...rest }: DrawnIconProps) => (
  <FixedSurface size={[20, 20]} {...rest}>
    <Path
      d="M7.5 1h5A1.5 1.5 0 0 1 14 2.5h1.5a2 2 0 0 1 2 2V17a2 2 0 0 1-2 2h-11a2 2 0 0 1-2-2V4.5a2 2 0 0 1 2-2H6A1.5 1.5 0 0 1 7.5 1zM6 4.1H4.5a.4.4 0 0 0-.4.4V17c0 .2.2.4.4.4h11c.2 0 .4-.2.4-.4V4.5a.4.4 0 0 0-.4-.4H14A1.5 1.5 0 0 1 12.5 5.6h-5A1.5 1.5 0 0 1 6 4.1z"
      fill={fill}
      fillRule="evenodd"
    />
  </FixedSurface>
);
