/** Rings of light around the logo of the splash picture, whose measures it shares. */
export const SplashGlow = () => (
  <svg viewBox="0 0 390 844">
    <circle cx={195} cy={400} r={95} fill="#fff" opacity={0.07} />
    <circle cx={195} cy={400} r={140} fill="#fff" opacity={0.05} />
    <circle cx={195} cy={400} r={190} fill="#fff" opacity={0.04} />
  </svg>
);
