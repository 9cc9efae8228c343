import type { Motif } from './covers.ts';

export interface Skill {
  skillId: number;
  dbPointer: string;
  program: string;
  category: string;
  name: string;
  description: string;
  motif: Motif;
}

type SkillRow = [skillId: number, program: string, category: string, name: string, about: string, Motif];

const rows: Record<string, SkillRow[]> = {
  Nordwind: [
    [11, 'Safe at work', 'Safety', 'Working at height', 'Climb, rescue and get home well.', 'turbine'],
    [12, 'Safe at work', 'Safety', 'First aid', 'The first ten minutes are yours.', 'heart'],
    [13, 'Turbine technology', 'Technology', 'Turbine basics', 'From a breeze to the grid.', 'turbine'],
    [14, 'Turbine technology', 'Technology', 'Blade repair', 'Find damage early and mend it.', 'tools'],
    [15, 'People and teams', 'Leadership', 'Leading a team', 'Clear aims, good talks, fair calls.', 'people'],
    [16, 'People and teams', 'Leadership', 'Clear communication', 'Say it so that it arrives.', 'talk'],
    [17, 'Digital at Nordwind', 'Digital', 'Data protection', 'What belongs to people stays safe.', 'shield'],
    [18, 'Digital at Nordwind', 'Digital', 'Reading data', 'Charts that tell the truth.', 'chart'],
    [41, 'Safe at work', 'Safety', 'Fire and evacuation', 'Small fires stay small.', 'flame'],
    [42, 'Safe at work', 'Health', 'Health and balance', 'Good for your back, sleep and head.', 'heart'],
    [43, 'Turbine technology', 'Technology', 'Hydraulics', 'Pressure that does the heavy work.', 'tools'],
    [44, 'Turbine technology', 'Technology', 'Electrical work', 'Off, locked, tested.', 'bolt'],
    [45, 'People and teams', 'Leadership', 'Coaching and feedback', 'Help others to grow.', 'people'],
    [46, 'Digital at Nordwind', 'Digital', 'Everyday software', 'Less clicking, more doing.', 'screen'],
    [
      47,
      'Digital at Nordwind',
      'Digital',
      'Cyber security',
      'Keep the lights on and the door shut.',
      'shield',
    ],
    [48, 'Sea and harbour', 'Operations', 'Vessel operations', 'Safely out and safely back.', 'wave'],
    [
      49,
      'Sea and harbour',
      'Operations',
      'Planning and logistics',
      'The right part on the right boat.',
      'route',
    ],
    [50, 'Sea and harbour', 'Safety', 'Sea survival', 'Warm, seen and together.', 'wave'],
    [
      51,
      'Languages and cultures',
      'Languages',
      'English for technicians',
      'Words for work and after.',
      'talk',
    ],
    [52, 'Languages and cultures', 'Languages', 'Working across cultures', 'Same job, many ways.', 'globe'],
  ],
  Fjordpost: [[21, 'On the road', 'Delivery', 'Safe delivery', 'Every parcel, every street.', 'route']],
  AuroraHotels: [
    [31, 'Service', 'Guests', 'A warm welcome', 'The first minute of every stay.', 'talk'],
    [32, 'Kitchen and bar', 'House', 'Food safety', 'Fresh, clean and on time.', 'shield'],
    [33, 'Service', 'Guests', 'When something went wrong', 'Listen, mend, surprise.', 'heart'],
    [
      34,
      'Service',
      'Guests',
      'Welcoming guests who see, hear or move differently',
      'Ask, then help.',
      'people',
    ],
    [35, 'Kitchen and bar', 'House', 'Coffee and bar', 'Small cups, steady hands.', 'flame'],
    [36, 'Kitchen and bar', 'House', 'Allergies and diets', 'Know what is in it.', 'heart'],
    [37, 'Rooms', 'House', 'Rooms that shine', 'Twenty-five minutes, every corner.', 'tools'],
    [38, 'Rooms', 'House', 'Linen and laundry', 'White stays white.', 'wave'],
    [39, 'Running a house', 'Leadership', 'Leading a shift', 'Calm at check-out time.', 'people'],
    [
      40,
      'Running a house',
      'Leadership',
      'Rates and bookings',
      'The right room at the right price.',
      'chart',
    ],
    [53, 'Running a house', 'Safety', 'Fire safety', 'Everybody out, nobody hurt.', 'flame'],
  ],
};

export const skills: Skill[] = Object.entries(rows).flatMap(([dbPointer, list]) =>
  list.map(([skillId, program, category, name, description, motif]) => ({
    skillId,
    dbPointer,
    program,
    category,
    name,
    description,
    motif,
  })),
);

export const skillById = (skillId: number) => skills.find((one) => one.skillId === skillId)!;
