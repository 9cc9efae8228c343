import { Path, Svg } from '../svg';

export const LOGIN_CURVE = 'M0 52C92-12 256-14 375 40v90H0z';

const RATIO = 2.9;
const MAX_HEIGHT = 160;

/** The edge between the picture above a sign-in form and the form's panel. */
export const LoginCurve = ({ width, fill }: { width: number; fill: string }) => (
  <Svg
    viewBox="0 0 375 130"
    preserveAspectRatio="none"
    width={width}
    height={Math.min(Math.round(width / RATIO), MAX_HEIGHT)}
    aria-hidden
    // Overlaps the panel by a pixel: otherwise a gap would show while the screen moves in.
    style={{ marginBottom: -1 }}
  >
    <Path d={LOGIN_CURVE} fill={fill} />
  </Svg>
);
