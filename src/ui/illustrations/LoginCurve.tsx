import { Path, Svg } from '../svg';

export const LOGIN_CURVE = 'M0 52C92-12 256-14 375 40v90H0z';

/** The edge between the picture above a sign-in form and the form's panel. */
export const LoginCurve = ({ width, height, fill }: { width: number; height: number; fill: string }) => (
  <Svg
    viewBox="0 0 375 130"
    preserveAspectRatio="none"
    width={width}
    height={height}
    aria-hidden
    // It reaches into the panel: a seam would show while the screen moves in.
    style={{ marginBottom: -1 }}
  >
    <Path d={LOGIN_CURVE} fill={fill} />
  </Svg>
);
