import type { Theme } from '../../core/theme/Theme';
import { Circle, Ellipse, G, Path } from '../svg';

const FUR = '#E9CDA5';
const MASK = '#4B3B36';
const INK = '#2A211F';
const line = { stroke: INK, strokeWidth: 2.5, strokeLinecap: 'round', fill: 'none' } as const;

/** The lost dog on error screens. It is never loaded separately, since that could fail as well. */
export const Pug = ({ theme: { PRIMARYCOLOR } }: { theme: Theme }) => (
  <>
    <Circle cx={100} cy={100} r={94} fill={PRIMARYCOLOR} opacity={0.09} />
    <Ellipse cx={100} cy={182} rx={56} ry={8} fill={PRIMARYCOLOR} opacity={0.16} />
    <Path d="M58 182c-5-36 8-58 42-58s47 22 42 58c-1 3-4 4-8 4H66c-4 0-7-1-8-4z" fill={FUR} />
    <Path d="M86 186v-26M114 186v-26" stroke="#C9A77A" strokeWidth={3} strokeLinecap="round" />
    <Path
      d="M70 137c16 12 44 12 60 0"
      stroke={PRIMARYCOLOR}
      strokeWidth={10}
      strokeLinecap="round"
      fill="none"
    />
    <Circle cx={100} cy={154} r={7} fill="#F2B84B" />
    <G transform="rotate(-7 100 90)">
      <Path d="M100 40c34 0 54 20 54 48s-22 50-54 50-54-22-54-50 20-48 54-48z" fill={FUR} />
      <Path d="M74 45c-20-6-36 8-34 28 1 12 6 22 12 20 8-3 6-26 24-38 4-3 3-8-2-10z" fill={MASK} />
      <Path d="M126 45c20-6 36 8 34 28-1 12-6 22-12 20-8-3-6-26-24-38-4-3-3-8 2-10z" fill={MASK} />
      <Path
        d="M86 56c6 5 22 5 28 0M91 65c4 3 14 3 18 0"
        stroke="#C9A77A"
        strokeWidth={3}
        strokeLinecap="round"
        fill="none"
      />
      <Path d="M100 88c18 0 30 9 30 23s-13 23-30 23-30-9-30-23 12-23 30-23z" fill={MASK} />
      <Circle cx={76} cy={86} r={11} fill="white" />
      <Circle cx={124} cy={86} r={11} fill="white" />
      <Circle cx={78} cy={86} r={8} fill={INK} />
      <Circle cx={122} cy={86} r={8} fill={INK} />
      <Circle cx={81} cy={83} r={2.5} fill="white" />
      <Circle cx={125} cy={83} r={2.5} fill="white" />
      <Path d="M93 117h14v8a7 7 0 0 1-14 0z" fill="#F08F93" />
      <Path d="M100 104v9M100 113c-4 6-13 6-16 0M100 113c4 6 13 6 16 0" {...line} />
      <Ellipse cx={100} cy={99} rx={9} ry={6} fill={INK} />
    </G>
    <Circle cx={166} cy={38} r={19} fill={PRIMARYCOLOR} />
    <Path d="m154 50-4 10 12-4z" fill={PRIMARYCOLOR} />
    <Path
      d="M160.5 34a5.5 5.5 0 1 1 8 5c-2 1-2.5 2-2.5 4M166 47.5v.1"
      stroke="white"
      strokeWidth={3}
      strokeLinecap="round"
      fill="none"
    />
  </>
);
