const SHOWN = 15;
const DRAWN_AVATARS = 69;

export const avatarName = (number: number) => `avataaars(${number}).png`;

/** The names of some avatars, picked at random. */
export function drawAvatars(): string[] {
  const numbers = new Set<number>();
  while (numbers.size < SHOWN) numbers.add(Math.floor(Math.random() * DRAWN_AVATARS) + 1);
  return [...numbers].map(avatarName);
}
