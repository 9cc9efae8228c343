/** Steps of the package "Lock it, tag it, try it" */
export const steps = [
  ['Switch off', 'Find the main switch of the yaw drive. Turn it, and wait until nothing moves.'],
  ['Lock it', 'Your own padlock, your own key. The key stays in your pocket.'],
  ['Tag it', 'Your name, the date, your radio channel.'],
  ['Try it', 'Press start. Only when nothing happens do you begin to work.'],
];

/** Statements of the package "Spot the hazard" */
export const hazards: [text: string, isHazard: boolean][] = [
  ['A cable lies across the ladder.', true],
  ['The hatch is closed and locked.', false],
  ['Oil on the nacelle floor.', true],
];
