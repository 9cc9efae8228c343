/** "#rrggbb" mixed with white; `share` is the share of white, from 0 to 1. */
export const tint = (color: string, share: number) =>
  `#${[1, 3, 5]
    .map((at) => {
      const channel = Number.parseInt(color.slice(at, at + 2), 16);
      return Math.round(channel + (255 - channel) * share)
        .toString(16)
        .padStart(2, '0');
    })
    .join('')}`;
