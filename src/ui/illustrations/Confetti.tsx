const COUNT = 70;
const COLOURS = ['#F2A541', '#E4573D', '#2FA37C', '#3E7FC1', '#8E5BB5', '#F2C94C'];

/** Computed and not random: spread evenly, and the same every time. */
const pieces = Array.from({ length: COUNT }, (_, index) => ({
  x: (index * 149) % 390,
  y: (index * 84.4 * 1.618) % 844,
  turn: (index * 47) % 180,
  colour: COLOURS[index % COLOURS.length],
  isRound: index % 5 === 0,
}));

/** Scraps of coloured paper on a transparent background, to lay over a screen. */
export const Confetti = () => (
  <svg viewBox="0 0 390 844">
    {pieces.map(({ x, y, turn, colour, isRound }) =>
      isRound ? (
        <circle key={`${x}-${y}`} cx={x} cy={y} r={4} fill={colour} />
      ) : (
        <rect
          key={`${x}-${y}`}
          x={x - 3}
          y={y - 6}
          width={6}
          height={12}
          rx={1}
          fill={colour}
          transform={`rotate(${turn} ${x} ${y})`}
        />
      ),
    )}
  </svg>
);
