/** Points up, for dark backgrounds. Above it is room to move. */
export const UpwardChevrons = () => (
  <svg viewBox="0 0 32 28">
    <path
      d="m7 18 9-7 9 7M7 26l9-7 9 7"
      stroke="#fff"
      strokeWidth={2.5}
      strokeLinecap="round"
      strokeLinejoin="round"
      fill="none"
    />
  </svg>
);
