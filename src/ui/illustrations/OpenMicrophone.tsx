/** A microphone that is on. */
export const OpenMicrophone = ({ primarycolor }: { primarycolor: string }) => (
  <svg viewBox="0 0 90 90">
    <circle cx={45} cy={45} r={44} fill={primarycolor} opacity={0.12} />
    <circle cx={45} cy={45} r={32} fill={primarycolor} />
    <path
      d="M45 32.5a3.75 3.75 0 0 1 3.75 3.75v8.75a3.75 3.75 0 0 1-7.5 0v-8.75a3.75 3.75 0 0 1 3.75-3.75zM53.75 42.5v2.5a8.75 8.75 0 0 1-17.5 0v-2.5M45 53.75v3.75"
      stroke="#fff"
      strokeWidth={2.5}
      strokeLinecap="round"
      strokeLinejoin="round"
      fill="none"
    />
  </svg>
);
