import type { Motif } from './covers.ts';

/** What people in the wind parks write about. `{place}` and `{thing}` change from post to post. */
export const postTexts = [
  'First climb of the season at {place}. The view makes up for every single rung.',
  'Three near misses while changing {thing} this month. Please stop, look and ask before you start.',
  'Who has photographs of {thing} before and after the repair? I would like to show them in training.',
  'We changed {thing} at {place} in under two hours today. Well done, everybody!',
  'Thank you to the night shift at {place} for the clean workshop. We noticed.',
  'The seals are back at {place}. Please keep the boat slow when you pass the sandbank.',
  'Does anybody have a good way to carry {thing} up the tower? Mine ends in tangled ropes.',
  'The new checklist for {thing} fits on one page now. Tell me what is still missing.',
  'I wrote down what we learned about {thing} this year:\n1. Check it before the frost.\n2. Keep a spare on the boat.\n3. Write the date on it.\n4. Tell the next shift.\n5. Photograph the serial number.\n6. Do not trust the old list.',
  'Reminder for {place}: the lift is out of service until Thursday. Plan more time for the climb.',
  'Looking for a partner for the refresher at {place} next week. I bring the sandwiches.',
  'Sunrise from the nacelle at {place} this morning. No photograph does it justice.',
  'Thick fog at {place} this morning, so we practised rescues on the ground instead. Time well spent.',
  'Who can swap shifts with me next weekend? My daughter plays in her first final.',
  'A question for the electricians: how often do you test {thing} offshore?',
  'Somebody left a blue thermos at {place}. It still holds warm tea. Claim it soon.',
  'Welcome to our two new colleagues at {place}! Say hello when you see them at the harbour.',
  'The rescue drill at {place} took eleven minutes, four less than last time.',
  'Small trick: warm {thing} up in the cabin before you mount it. The seal sits at the first try.',
  'Waves above two metres at {place} until Friday. We do the paperwork first.',
  'I finished the course on {thing} last night. The part with the sketches is worth your hour.',
  'Lost at {place}: one orange glove, left hand. The right one misses it.',
  'Good news: {thing} arrived two weeks early, and we can start at {place} on Tuesday.',
  'We measured 31 metres per second at {place} yesterday. Every turbine came through it well.',
  'Our apprentice found the fault in {thing} before I did. I am proud, and a little worried.',
  'Our stand-up at {place} moves to 6:45 from Monday. Coffee is there at 6:30.',
  'The crane at {place} is back in service. Heavy lifts go ahead from tomorrow.',
  'I have worn the new gloves for a week: warm, but you feel no small screws.',
  'Please write the size of the spanner on the job card for {thing}. It saves the next team a climb.',
  'Channel 12 is clear again at {place}. Thank you for your patience.',
];

export const places = [
  'Dogger East',
  'Horn Bay',
  'the north field',
  'Skerry Point',
  'Westerhaven',
  'Sand Island',
  'the south field',
  'Long Reef',
];

/** Parts that one person can carry, mount and test. */
export const things = [
  'the grease pump',
  'the cooling fan',
  'the hatch motor',
  'the pitch sensor',
  'the oil pump',
  'the yaw sensor',
  'the water pump',
];

export const commentTexts = [
  'Great work!',
  'Can you show me that on Monday?',
  'We had the same last week. A second pair of hands helped.',
  'Thank you for writing it down.',
  'I would like to join next time.',
  'Which tool did you use?',
  'Good to know. I tell the others.',
  'That saved us half a day.',
  'Please keep the old part, I want to have a look at it.',
  'Count me in.',
  'We do it the other way round, and it works as well.',
  'Is there a picture of it?',
];

export const replyTexts = [
  'Sure, any time.',
  'Let us talk about it at lunch.',
  'Yes!',
  'I will ask and tell you.',
  'Same here.',
  'On Monday, then.',
  'I was wondering, too.',
  'Gladly.',
  'Good idea.',
  'Ask me again when we are back.',
];

/** Posts with a heading and a picture. */
export const stories: [heading: string, picture: Motif, text: string][] = [
  [
    'Five minutes on safety',
    'shield',
    'Look at your gloves before you look at your tools. Oil on them makes every rung a slide.',
  ],
  [
    'What the wind taught us',
    'turbine',
    'The forecast was right, only six hours late. We now read it twice: at breakfast and at the quay.',
  ],
  [
    'A day on the boat',
    'wave',
    'Two transfers, one seal, and soup for everybody. This is what a calm day looks like.',
  ],
  [
    'Before you climb',
    'people',
    'Harness, helmet, radio: say it aloud to your partner at the foot of the tower. It takes ten seconds.',
  ],
];
