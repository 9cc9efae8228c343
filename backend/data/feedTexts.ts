/** What people in the wind parks write about. `{place}` and `{thing}` change from post to post. */
export const postTexts = [
  'First climb of the season at {place}. The view makes up for every single rung.',
  'We changed {thing} at {place} in under two hours today. Well done, everybody!',
  'Does anybody have a good way to carry {thing} up the tower? Mine ends in tangled ropes.',
  'Reminder for {place}: the lift is out of service until Thursday. Plan more time for the climb.',
  'I finished the course on {thing} last night. The part with the sketches is worth your hour.',
  'Thick fog at {place} this morning, so we practised rescues on the ground instead. Time well spent.',
  'Somebody left a blue thermos at {place}. It still holds warm tea. Claim it soon.',
  'Three near misses with {thing} this month. Please stop, look and ask before you start.',
  'Thank you to the night shift at {place} for the clean workshop. We noticed.',
  'The new checklist for {thing} fits on one page now. Tell me what is still missing.',
  'We measured 31 metres per second at {place} yesterday. Every turbine came through it well.',
  'Looking for a partner for the refresher at {place} next week. I bring the sandwiches.',
  'Small trick: warm {thing} up in the cabin before you mount it. The seal sits at the first try.',
  'Welcome to our two new colleagues at {place}! Say hello when you see them at the harbour.',
  'Who has photographs of {thing} before and after the repair? I would like to show them in training.',
  'The seals are back at {place}. Please keep the boat slow when you pass the sandbank.',
  'I wrote down what we learned about {thing} this year:\n1. Check it before the frost.\n2. Keep a spare on the boat.\n3. Write the date on it.\n4. Tell the next shift.\n5. Photograph the serial number.\n6. Do not trust the old list.',
  'Our stand-up at {place} moves to 6:45 from Monday. Coffee is there at 6:30.',
  'Good news: {thing} arrived two weeks early, and we can start at {place} on Tuesday.',
  'A question for the electricians: how often do you test {thing} offshore?',
];

export const places = [
  'Dogger East',
  'Horn Bay',
  'the north field',
  'the training tower',
  'Westerhaven',
  'Sand Island',
  'the old harbour',
  'Hall 4',
];

export const things = [
  'the pitch bearing',
  'the yaw brake',
  'a gearbox filter',
  'the torque wrench',
  'the rescue kit',
  'the blade camera',
  'the converter',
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
  'The small one, from the boat.',
  'Yes!',
  'I will ask and tell you.',
];

export const headings = [
  'What the wind taught us',
  'A day on the boat',
  'Before you climb',
  'Five minutes on safety',
];
