/**
 * Courses by skill, one per line: kind (self-paced, live, classroom, outside partner), name and a sentence.
 * The notes are what the course's own pages teach and its quiz asks.
 */
export const courseTexts: Record<number, { notes: string[]; courses: string }> = {
  11: {
    notes: ['Three points of contact, always.', 'Look up before you look down.', 'Tools hang on a lanyard.'],
    courses: `
S Care for your harness | Ten minutes of care for the thing your life hangs on.
S Reading the wind | What a gust looks like before it reaches you.
S Lifts, ladders and hatches | The moving parts between the ground and the nacelle, and how to pass them.
S Tools that never fall | Lanyards, pouches and the habit of clipping in.
S Working near live helicopter traffic while standing on an offshore transition piece | Signals, loose things and where to stand.
L Rope talk with the rescue team | Bring your questions and your own harness.
C Tower rescue, hands on | Two days of pulling, lowering and carrying each other.
O Human factors at height | Why careful people make mistakes, and what helps.`,
  },
  12: {
    notes: ['Look after yourself first.', 'Call early, help arrives later.', 'Press hard and keep pressing.'],
    courses: `
S Burns and cold | Water, wrap, wait: the order that counts.
S The heart in the cabinet | Where the defibrillators hang and how they talk you through.
S Heat, thirst and tired eyes | Small signs that a colleague needs a break.
S After an accident | Who to tell, what to write down and how to talk about it.
L Helping when you are alone | A paramedic on the first five minutes without a team.
L Questions to a trauma nurse | Real cases from the last season, calmly explained.
C First aid certificate | The full day with practice dummies and a certificate for two years.
O Mental health first aid | Notice it, say it, stay with it.`,
  },
  13: {
    notes: [
      'Power grows with the cube of the wind.',
      'Blades turn out of a storm.',
      'The grid sets the beat.',
    ],
    courses: `
S Inside the gearbox | From twelve turns a minute to fifteen hundred.
S How a turbine finds the wind | Sensors, yaw motors and a patient computer.
S Foundations at sea | Monopile, jacket or floating: what holds a tower in the waves.
S Reading the status codes | The twenty codes that make up most of your calls.
S Why blades have teeth | Serrations, noise and good neighbours.
L Ask the designers: the new 15 MW turbine | The people who drew it answer your questions.
C Nacelle tour in the training hall | Touch every part that you have only seen in drawings.
O Wind energy | A university course from the first windmill to the modern grid.
O Renewable power systems | Sun, wind, storage and the way they work together.`,
  },
  14: {
    notes: [
      'Photograph before you touch.',
      'Dry and clean, or it will not hold.',
      'Measure twice, grind once.',
    ],
    courses: `
S Leading edge protection | Tape, shell or coating: what to choose and when.
S Resin and patience | Mixing, temperature and the wait in between.
S Drones and what they see | Plan a flight, read the pictures, mark the damage.
S Small cracks | Which ones grow.
S Writing the repair report | A report that the next team understands in two minutes.
L Repair clinic | Send a picture the day before and talk it through with others.
C Laminate workshop | Three days of cutting, layering and sanding.
O Composite materials | Fibres, resins and why together they are strong.`,
  },
  15: {
    notes: ['Say what good looks like.', 'Ask before you answer.', 'Praise in detail, correct in private.'],
    courses: `
S The first hundred days | What new team leads wish they had known.
S Deciding without everything you need | A simple way through decisions under pressure.
S Meetings that end early | One aim, one page, one owner.
S Handing over work | Delegate the result and not the steps.
S When two people do not get on | Hear both, find the real matter, agree on something small.
L Leaders' round | Six team leads, one real case each month.
C Leading from the front line | Two days away from the radio, with people who lead where you do.
O Leading people through change | Why people hold on, and how to walk with them.`,
  },
  16: {
    notes: ['The main thing comes first.', 'Short words travel further.', 'Check what has arrived.'],
    courses: `
S Radio that is understood | Who, where, what: the same order every time.
S Hard news, said well | Three sentences that help when it is difficult.
S Better handovers | What the next shift needs from you, on one page.
S Writing for people who read on a phone | Cut it in half, then again.
S Listening | The quiet half of every talk.
L Speak up | Practise saying that something is not right, with a friendly audience.
C Presenting without slides | One day, five short talks, much applause.
O Storytelling for engineers | Turn data into something that people remember.`,
  },
  17: {
    notes: ['A photo can be personal data.', 'Keep it only while you need it.', 'Ask first, share later.'],
    courses: `
S Pictures from the site | Who may be in them, and where they may go.
S Lost phone, lost data? | What to do in the first hour.
S Customer data in daily work | Simple rules for names, meters and contracts.
L Data protection office hour | No question is too small.
O Privacy by design | Building things that need to know less.`,
  },
  18: {
    notes: ['Start with the question.', 'A bar starts at zero.', 'One odd number is a story, not a trend.'],
    courses: `
S Averages and other traps | When the middle tells you nothing.
S Production figures in five minutes | Find your park, your month and the reason for the dip.
S Your first dashboard | From a table to a view that your team opens every morning.
S Asking better questions of data | What would you do differently if you knew?
L Chart clinic | Bring a chart that nobody understands.
C Data day in Hamburg | Work on your own numbers with people who love them.
O Statistics for everyone | From coin tosses to honest forecasts.
O Python for curious people | Write small programs that save you an afternoon.`,
  },
  41: {
    notes: ['Alarm first, then water.', 'Know two ways out.', 'Close doors behind you.'],
    courses: `
S Extinguishers without fear | Foam, powder or CO2, and when to leave it.
S Hot work | Permits, sparks and the hour after.
S Two ways out | Walk them once in every new place.
S Batteries that burn | Why they are different and what you can do.
L Lessons from a nacelle fire | The crew tells the story themselves.
C Fire training ground | Real flames, real smoke, good instructors.
O Fire safety for buildings | How spaces are planned so that people get out.`,
  },
  42: {
    notes: ['Move before it hurts.', 'Sleep is equipment.', 'Talk while it is small.'],
    courses: `
S A back for life | Lift with a plan and five exercises for every morning.
S Shift work and sleep | Light, food and naps that help.
S Five quiet minutes | Breathing that works in a van, too.
S Eating well offshore | Good plates from what the galley has.
S Stress, and what to do about it | Find out what fills you up and what drains you.
L Yoga for people in work boots | No mat needed.
C Strong backs, strong teams | A day with a physiotherapist on your site.
O The science of sleep | What happens at night and why you need it.`,
  },
  43: {
    notes: ['No pressure before you open.', 'Clean oil, long life.', 'Leaks are never small at sea.'],
    courses: `
S Pressure basics | What pushes, what holds and what gives way.
S Reading a hydraulic drawing | Ten symbols and you are at home.
S Oil samples | Taken well, they tell you the future.
S Pitch systems | How blades are held and turned.
L Fault finding live | We follow one fault from the alarm to the valve.
C Hydraulics on the bench | Build a circuit, break it, mend it.
O Fluid mechanics | Flow, pressure and surprisingly beautiful equations.`,
  },
  44: {
    notes: [
      'Switch off, lock, test.',
      'Treat it as live until you have proved it.',
      'One hand in your pocket.',
    ],
    courses: `
S Lock out, tag out | Six steps that leave nothing to chance.
S Measuring without danger | The right tool, the right range, the right gloves.
S Arc flash | Why distance is the best protection.
S Transformers | What hums, and what should not.
S Cables under the sea | How the power comes ashore.
L High voltage, open questions | With the senior authorised person of the park.
C High voltage authorisation | Five days that end with your licence.
O Circuits and electronics | The classic course, at your own pace.
O Power electronics | Switches that are faster than any hand.`,
  },
  45: {
    notes: ['Describe, do not judge.', 'One thing at a time.', 'End with a next step.'],
    courses: `
S Feedback in four sentences | What I saw, what it did, what I wish, what you think.
S Coaching on the job | Questions that let others find the answer.
S Receiving feedback | Breathe, thank, choose.
S Goals that pull | Write them so that you want to begin.
L Coaching circle | Practise in threes, with a coach to help.
C Coach the coach | Two days for everybody who brings others along.
O Coaching practices | Listening, asking and the courage to be quiet.`,
  },
  46: {
    notes: ['Learn one shortcut a week.', 'A name that says it all.', 'Share the link, not the copy.'],
    courses: `
S Spreadsheets: the useful tenth | The few functions that do most of the work.
S Files that you find again | Names, folders and search.
S Notes that help later | Write for the you of next month.
S Video calls that work | Light, sound and a plan.
S Your tablet in the field | Maps, drawings and photos without a connection.
L Spreadsheet surgery | Bring the sheet that annoys you.
O Getting started with automation | Let the computer do the boring part.`,
  },
  47: {
    notes: ['Stop at urgency.', 'Long passwords beat clever ones.', 'Report it, even if you clicked.'],
    courses: `
S Spot the phish | Twelve messages. Four are real.
S Passwords without pain | A manager, one long phrase and a second factor.
S USB sticks and other presents | Why a found stick stays where it is.
S Security in the control room | What connects a turbine to the world.
S Travelling with devices | Borders, hotels and open networks.
L Hack yourself | Watch an attack from the other side.
O Introduction to cyber security | How attackers think and defenders plan.
O Industrial control systems security | Protecting machines that may never stop.`,
  },
  48: {
    notes: ['The sea decides.', 'Step over, never jump.', 'The deck crew has the last word.'],
    courses: `
S Stepping across | The second between the boat and the ladder.
S Reading the sea | Height, period and why the third wave matters.
S Life on board | Bunks, boots and good neighbours.
S Loading a crane bag | Heavy things low, loose things nowhere.
L Morning call with the masters | How the day's plan is made.
C Transfer training in the harbour | Practise in calm water, then in less calm water.
O Maritime operations | Ports, ships and the people who run them.`,
  },
  49: {
    notes: ['Plan the weather, not the day.', 'Parts first, people second, boats last.', 'Leave room.'],
    courses: `
S A week at sea on one page | Jobs, people, parts and weather windows.
S Spare parts that are really there | Counting less and knowing more.
S Weather windows | How planners bet, and how they win.
S Packing list for a main component exchange | Everything from the crane to the coffee.
L Planning game | Six teams, one storm, limited boats.
C Lean in the warehouse | A day of walking, watching and moving shelves.
O Supply chain fundamentals | From demand to delivery.`,
  },
  50: {
    notes: ['Warm first, then wet.', 'Stay together.', 'Whistle, light, then wave.'],
    courses: `
S Your survival suit | Two minutes to put it on. Practise until it is one.
S Life rafts | How they open, how you get in and what is inside.
S Cold water | What your body does in the first minute and how to help it.
L A night in the raft | Two people who did it tell you how it was.
C Sea survival course | Pool, waves, darkness and a warm soup afterwards.
C Helicopter escape | Upside down, calmly.
O Physiology of extremes | What people can bear, and why.`,
  },
  51: {
    notes: ['Say it simply.', 'Mistakes are welcome.', 'Ask for the word.'],
    courses: `
S The words on your spanner | Two hundred tools with pictures and sound.
S English on the radio | Short, clear and the same every time.
S Small talk on the quay | Weather, weekends and football.
S Reports in plain English | Verbs in front, numbers in full.
L Conversation hour | Ten people, one topic, no red pen.
C English week in Aberdeen | Five days, a family and much rain.
O Technical English | Reading manuals with pleasure.
O Academic writing | For theses, papers and long reports.`,
  },
  52: {
    notes: ['Curious beats correct.', 'Say what you mean by yes.', 'Every place has its own time.'],
    courses: `
S Yes, maybe, no | How people say no without the word.
S Working with colleagues in Taiwan | Names, cards, dinners and decisions.
S One team, five languages | Rules that make mixed crews work.
S الترحيب بالزملاء الجدد | كيف تجعل اليوم الأول سهلاً وودوداً للجميع.
L Stories from abroad | Three colleagues on what surprised them.
O Intercultural communication | Seeing your own habits from the outside.`,
  },
  21: {
    notes: ['Light on the feet.', 'Dogs first, parcels second.', 'Drink something.'],
    courses: `
S Heavy parcels | Roll it, slide it, share it.
S Dogs on the doorstep | Stand still, look away, speak calmly.
S Cargo bikes in traffic | Seen, heard and in good time.
C Winter driving | A day on the ice track.`,
  },
  31: {
    notes: ['Names make people feel at home.', 'Solve it, then explain it.', 'The last minute counts, too.'],
    courses: `
S When something went wrong | Turn a complaint into a reason to come back.
S Guests with children | Small things that parents never forget.
S Saying goodbye | A good last minute brings people back.
L Concierge secrets | How to find a table when there is none.
C Theatre for the front desk | A day of playing guests and hosts.
O Hospitality management | The big picture behind a good night's sleep.`,
  },
  32: {
    notes: ['Wash, then touch.', 'Hot stays hot, cold stays cold.', 'First in, first out.'],
    courses: `
S Allergies | Fourteen things to know by heart.
S A clean kitchen in the rush | What never waits until later.
S Breakfast buffet | Fresh from the first guest to the last.
C Food safety certificate | One day, one test, two years.
O Food and nutrition | What is in it, and what it does.`,
  },
  33: {
    notes: ['Let people finish.', 'Say sorry once and mean it.', 'Come back to ask whether it helped.'],
    courses: `
S The calm reply | Five sentences that take the heat out of a bad evening.
S What you may give away | From a drink to a night: what you decide yourself.
L Stories from the night desk | Colleagues tell what worked at three in the morning.`,
  },
  34: {
    notes: [
      'Speak to the guest, not to the companion.',
      'Offer your arm, never grab.',
      'Keep the way clear.',
    ],
    courses: `
S Rooms for everybody | Rails, ramps, lights and what they are for.
C A day in a wheelchair | See your own lobby from another height.`,
  },
  35: {
    notes: ['Grind fresh.', 'Clean the wand at once.', 'Warm the cup.'],
    courses: `
S The perfect flat white | Milk, time and temperature.
S Behind a full bar | How to see four orders at once.
C Barista day | Eight hours, forty cups, one certificate.`,
  },
  36: {
    notes: ['Ask before you serve.', 'Fourteen allergens have to be named.', 'Clean board, clean knife.'],
    courses: `
S The fourteen allergens | Where they hide and how to say it.
S A menu for everybody | Vegan, halal, kosher and low in sugar.`,
  },
  37: {
    notes: ['Top to bottom.', 'Open the window first.', 'Look back from the door.'],
    courses: `
S The order of a room | One way round, nothing twice.
S Left behind | What to do with phones, rings and teddy bears.`,
  },
  38: {
    notes: ['Sort by colour and heat.', 'Stains do not wait.', 'Lift with your legs.'],
    courses: `
S Stains from A to Z | From beetroot to wax.`,
  },
  39: {
    notes: ['Say what matters today.', 'Thank people by name.', 'Breaks are not a bonus.'],
    courses: `
S Ten minutes before the shift | A short talk that saves an hour.
L Ask a house manager | Open questions, honest answers.
O Leading without shouting | For everybody who leads for the first time.`,
  },
  40: {
    notes: ['Look two weeks ahead.', 'A full house is not always a good house.', 'Write down why.'],
    courses: `
S What a night is worth | Seasons, fairs and the weather.
S Overbooked | Who moves, who decides and what it costs.`,
  },
  53: {
    notes: ['Know two ways out.', 'Lifts stay down.', 'Count your guests.'],
    courses: `
S Out in four minutes | Your part when the alarm rings.
C Fire drill with guests | Practised at noon, remembered at night.`,
  },
};
