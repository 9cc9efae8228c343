const HEIGHTS = [6, 12, 20, 10, 26, 16, 26, 10, 20, 12, 6];

const bars = HEIGHTS.map((height, index) => `M${5 + index * 9} ${15 - height / 2}v${height}`).join('');

/** The sound of somebody who speaks. */
export const SoundBars = ({ primarycolor }: { primarycolor: string }) => (
  <svg viewBox="0 0 100 30">
    <path d={bars} stroke={primarycolor} strokeWidth={4} strokeLinecap="round" fill="none" />
  </svg>
);
