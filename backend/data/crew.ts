/** A woman's name and a man's in turn. */
const firstNames =
  'Aino Bram Carla Dario Edda Finn Greta Hugo Ines Joost Kaja Leon Maren Nils Oona Piet Runa Sven Tove Ugo'.split(
    ' ',
  );
const lastNames = 'Aalto Bakker Castro Dumont Eriksen Falk Grimm Hauge Iversen Jansen'.split(' ');
const jobs = [
  'Service technician',
  'Blade specialist',
  'Electrician',
  'Crane operator',
  'Boat crew',
  'Planner',
];

/** The first people of the crew lead others. */
const LEADS = 3;
const PEOPLE = 54;

/** The people of the offshore team: a few crew leads, and those who work with them or straight for the team lead. */
export const crew = Array.from({ length: PEOPLE }, (_, index) => {
  const firstName = firstNames[index % firstNames.length];
  const lastName = lastNames[(index * 3 + Math.floor(index / firstNames.length)) % lastNames.length];
  const isLead = index < LEADS;
  return {
    userName: `${firstName}.${lastName}`.toLowerCase(),
    firstName,
    lastName,
    isMan: index % 2 === 1,
    jobTitle: isLead ? 'Crew lead' : jobs[index % jobs.length],
    /** Index of the crew lead to whom the person reports; null for those who report to the team lead. */
    lead: !isLead && index % 3 === 0 ? [0, 0, 1, 2][Math.floor(index / 3) % 4] : null,
  };
});

export const isInCrew = (userName: string) => crew.some((one) => one.userName === userName);
