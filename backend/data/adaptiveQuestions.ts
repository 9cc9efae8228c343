type Question = [text: string, options: string[], right: number[]];

/** Questions by level, the lowest first. */
export const adaptiveQuestions: Question[][] = [
  [
    ['What does a turbine turn into electricity?', ['Wind', 'Rain', 'Sunlight'], [1]],
    ['How many blades do most turbines have?', ['Two', 'Three', 'Five'], [2]],
    ['What do you always wear on a turbine?', ['A helmet', 'A harness', 'Sandals'], [1, 2]],
    ['Who may stop work that looks unsafe?', ['Only the manager', 'Everybody'], [2]],
    ['What holds the machine house up?', ['The tower', 'The hub', 'The blades'], [1]],
  ],
  [
    ['What wears the front edge of a blade?', ['Rain', 'Hail', 'Salt', 'Moonlight'], [1, 2, 3]],
    ['What comes first when you find a crack?', ['Paint over it', 'Mark and photograph it'], [2]],
    ['Which way does the machine house turn?', ['Into the wind', 'Away from the wind'], [1]],
    ['What does a blade mostly consist of?', ['Steel', 'Glass fibre and resin', 'Concrete'], [2]],
    [
      'Who signs the permit before work begins?',
      ['The one who leads the work', 'The last one to leave'],
      [1],
    ],
  ],
  [
    ['What does resin need to harden well?', ['The right warmth', 'Dry air', 'A strong wind'], [1, 2]],
    ['Why is a repair sanded at a slant?', ['It looks better', 'The layers hold on a larger surface'], [2]],
    ['What protects a blade from lightning?', ['A conductor to the ground', 'Its white paint'], [1]],
    ['When is a rotor safe to work at?', ['When it turns slowly', 'When it is locked'], [2]],
    ['What does a hollow sound tell you?', ['Layers have come apart', 'The blade is new'], [1]],
  ],
  [
    ['What shakes a tower at one speed only?', ['Resonance', 'Corrosion', 'Humidity'], [1]],
    [
      'Which signs speak for a worn bearing?',
      ['Rising temperature', 'Metal in the grease', 'More output'],
      [1, 2],
    ],
    ['What does a larger pitch angle do in a storm?', ['Takes load off the rotor', 'Adds load to it'], [1]],
    ['What follows from an uneven rotor?', ['Vibration', 'Quieter running'], [1]],
    ['Which layer carries most of a blade’s load?', ['The coating', 'The spar caps'], [2]],
  ],
  [
    ['How much of the wind’s energy can a rotor take at most?', ['About 59%', 'About 80%', 'All of it'], [1]],
    [
      'How does the energy in the wind grow with its speed?',
      ['In step', 'By its square', 'By its cube'],
      [3],
    ],
    ['What lowers the loss behind other turbines?', ['More distance', 'Steering the wake'], [1, 2]],
    ['What does a rising second harmonic point to?', ['A shaft out of line', 'Clean oil'], [1]],
    ['What limits the speed of long blades?', ['Noise and wear at the tip', 'The colour of the tower'], [1]],
  ],
];

export const adaptiveTopics = [
  'Working safely at height',
  'How a turbine is built',
  'Finding damage',
  'Resin and glass fibre',
  'Loads and vibration',
  'Energy in the wind',
  'Lightning protection',
];
