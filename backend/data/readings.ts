import { type Activity, ActivityType, doc, type Page } from './activities.ts';
import type { Module } from './module.ts';

interface Reading {
  /** The skill's name in French, and its three notes. */
  name: string;
  notes: string[];
  /** A moment from the job, in English and in French. */
  story: [string, string];
}

/** Texts that are added to the documents in all courses of a skill. */
const readings: Record<number, Reading> = {
  11: {
    name: 'Travailler en hauteur',
    notes: ['Toujours trois points d’appui.', 'Regarder en haut avant en bas.', 'Un outil pend à sa longe.'],
    story: [
      'Halfway up the ladder Kofi stops. Something feels loose. He clips in, looks, and finds a buckle that was closed but not locked. Ten seconds, and the climb goes on.',
      'À mi-échelle, Kofi s’arrête. Quelque chose bouge. Il s’accroche, regarde, et trouve une boucle fermée mais pas verrouillée. Dix secondes, et la montée reprend.',
    ],
  },
  12: {
    name: 'Premiers secours',
    notes: ['Se protéger d’abord.', 'Appeler tôt : l’aide met du temps.', 'Appuyer fort, sans relâcher.'],
    story: [
      'The cut is deep and everybody talks at once. Ingrid points at one person: you call. Then she presses, counts aloud, and the room becomes quiet.',
      'La coupure est profonde et tout le monde parle à la fois. Ingrid désigne quelqu’un : toi, tu appelles. Puis elle appuie, compte à voix haute, et le calme revient.',
    ],
  },
  13: {
    name: 'L’éolienne, les bases',
    notes: [
      'La puissance suit le cube du vent.',
      'Dans la tempête, les pales s’effacent.',
      'Le réseau donne le rythme.',
    ],
    story: [
      'A visitor asks why the turbine stands still in the strongest wind of the year. Because it is clever, says Wei: it would rather lose an hour than a blade.',
      'Un visiteur demande pourquoi l’éolienne s’arrête par le vent le plus fort de l’année. Parce qu’elle est maligne, dit Wei : mieux vaut perdre une heure qu’une pale.',
    ],
  },
  14: {
    name: 'Réparer une pale',
    notes: [
      'Photographier avant de toucher.',
      'Propre et sec, sinon rien ne tient.',
      'Mesurer deux fois, poncer une fois.',
    ],
    story: [
      'From the rope the mark looks like dirt. Wei photographs it, wipes it and photographs it again. The second picture shows a hairline crack, and saves a blade.',
      'Depuis la corde, la trace ressemble à de la saleté. Wei la photographie, l’essuie, la photographie encore. La seconde image montre une fissure, et sauve une pale.',
    ],
  },
  15: {
    name: 'Diriger une équipe',
    notes: [
      'Dire à quoi ressemble un bon travail.',
      'Questionner avant de répondre.',
      'Féliciter en détail, corriger en privé.',
    ],
    story: [
      'Jonas has the answer ready. He asks all the same: what would you try? The idea that comes back is better than his, and its owner makes it work.',
      'Jonas a déjà la réponse. Il demande quand même : que ferais-tu ? L’idée qui revient est meilleure que la sienne, et celle qui l’a eue la fait réussir.',
    ],
  },
  16: {
    name: 'Communiquer clairement',
    notes: [
      'L’essentiel vient en premier.',
      'Les mots courts vont plus loin.',
      'Vérifier ce qui est arrivé.',
    ],
    story: [
      'The message has four paragraphs, and the question stands in the last one. Nobody answers. Sent again with the question on top, it is answered in two minutes.',
      'Le message a quatre paragraphes, et la question est dans le dernier. Personne ne répond. Renvoyé avec la question en tête, il a sa réponse en deux minutes.',
    ],
  },
  17: {
    name: 'Protéger les données',
    notes: [
      'Une photo peut être une donnée personnelle.',
      'Ne garder que le temps nécessaire.',
      'Demander d’abord, partager ensuite.',
    ],
    story: [
      'It is a lovely picture of the summer party. Before it goes on the wall Elif asks the three people in it. One says no, and another picture takes its place.',
      'C’est une belle photo de la fête d’été. Avant de l’afficher, Elif demande aux trois personnes qu’on y voit. L’une refuse, et une autre photo prend la place.',
    ],
  },
  18: {
    name: 'Lire les données',
    notes: ['Commencer par la question.', 'Une barre part de zéro.', 'Un chiffre isolé est une histoire.'],
    story: [
      'The bar for March is twice as high. Then somebody looks at the axis: it begins at ninety. The great success is two per cent, and still worth a smile.',
      'La barre de mars est deux fois plus haute. Puis quelqu’un regarde l’axe : il commence à quatre-vingt-dix. Le grand succès fait deux pour cent, et mérite un sourire.',
    ],
  },
  21: {
    name: 'Livrer en sécurité',
    notes: ['Le pied léger.', 'Le chien d’abord, le colis ensuite.', 'Boire un peu.'],
    story: [
      'The path shines in the morning sun. Astrid puts the parcel down, takes three short steps and knows: ice. She walks around it, on the grass.',
      'Le chemin brille au soleil du matin. Astrid pose le colis, fait trois petits pas et comprend : du verglas. Elle le contourne par l’herbe.',
    ],
  },
  31: {
    name: 'Un accueil chaleureux',
    notes: [
      'Un nom, et l’on se sent chez soi.',
      'Régler d’abord, expliquer ensuite.',
      'La dernière minute compte aussi.',
    ],
    story: [
      'The family has been on the road for nine hours. Camille does not ask for a passport. She asks who would like some water, and the desk is suddenly half as high.',
      'La famille a roulé neuf heures. Camille ne demande pas de passeport. Elle demande qui veut de l’eau, et le comptoir paraît soudain deux fois moins haut.',
    ],
  },
  32: {
    name: 'Sécurité des aliments',
    notes: [
      'Se laver les mains, puis toucher.',
      'Le chaud reste chaud, le froid reste froid.',
      'Premier entré, premier sorti.',
    ],
    story: [
      'The delivery came at ten, and at half past it still stands there. Four degrees have become nine. Diego sends it back, and the soup of the day becomes a salad.',
      'La livraison est arrivée à dix heures, et à la demie elle attend toujours. Quatre degrés sont devenus neuf. Diego la renvoie, et la soupe du jour devient une salade.',
    ],
  },
  33: {
    name: 'Quand quelque chose a mal tourné',
    notes: ['Laisser finir.', 'S’excuser une fois, sincèrement.', 'Revenir demander si cela a aidé.'],
    story: [
      'The shower is cold, and so is the guest’s voice. Camille listens to the end, offers another room and carries the bag herself. At breakfast she asks how he slept.',
      'La douche est froide, la voix du client aussi. Camille écoute jusqu’au bout, propose une autre chambre et porte le sac. Au petit-déjeuner, elle demande s’il a bien dormi.',
    ],
  },
  34: {
    name: 'Accueillir chaque client',
    notes: [
      'Parler au client, pas à son accompagnant.',
      'Offrir le bras, ne jamais saisir.',
      'Garder le passage libre.',
    ],
    story: [
      'Would he like the menu read to him? Diego asks the son. He reads it himself, says the father, if you bring me more light. Diego brings a lamp and remembers.',
      'Faut-il lui lire la carte ? demande Diego au fils. Je la lis moi-même, dit le père, avec plus de lumière. Diego apporte une lampe et s’en souvient.',
    ],
  },
  35: {
    name: 'Café et bar',
    notes: ['Moudre au dernier moment.', 'Nettoyer la buse aussitôt.', 'Réchauffer la tasse.'],
    story: [
      'Same beans, same machine, and yet the second cup tastes better. The first one was cold: the cup, not the coffee.',
      'Même grain, même machine, et pourtant la seconde tasse est meilleure. La première était froide : la tasse, pas le café.',
    ],
  },
  36: {
    name: 'Allergies et régimes',
    notes: [
      'Demander avant de servir.',
      'Quatorze allergènes doivent être nommés.',
      'Planche propre, couteau propre.',
    ],
    story: [
      'No nuts, says the guest. The cake has none, but the knife had. The kitchen cuts a new piece with a new knife, and everybody eats dessert.',
      'Pas de noix, dit la cliente. Le gâteau n’en a pas, mais le couteau en avait. La cuisine recoupe une part avec un autre couteau, et chacun a son dessert.',
    ],
  },
  37: {
    name: 'Des chambres qui brillent',
    notes: ['De haut en bas.', 'Ouvrir la fenêtre d’abord.', 'Se retourner à la porte.'],
    story: [
      'Everything is done. At the door she turns round once more, as always, and sees the toothbrush under the bed.',
      'Tout est fait. À la porte, elle se retourne encore une fois, comme toujours, et voit la brosse à dents sous le lit.',
    ],
  },
  38: {
    name: 'Linge et blanchisserie',
    notes: ['Trier par couleur et par chaleur.', 'Une tache n’attend pas.', 'Soulever avec les jambes.'],
    story: [
      'One red napkin, forty white sheets. Since that Monday there are two baskets, and a sign that makes people laugh and look.',
      'Une serviette rouge, quarante draps blancs. Depuis ce lundi, il y a deux paniers, et un panneau qui fait rire et regarder.',
    ],
  },
  39: {
    name: 'Mener un service',
    notes: [
      'Dire ce qui compte aujourd’hui.',
      'Remercier par le prénom.',
      'La pause n’est pas une récompense.',
    ],
    story: [
      'Two are ill, and the house is full. Diego crosses out half of the list and says: these five things, and a break for everybody. All five get done.',
      'Deux absents, et l’hôtel est complet. Diego raye la moitié de la liste : ces cinq choses, et une pause pour tous. Les cinq sont faites.',
    ],
  },
  40: {
    name: 'Tarifs et réservations',
    notes: [
      'Regarder deux semaines plus loin.',
      'Complet ne veut pas toujours dire bien.',
      'Noter pourquoi.',
    ],
    story: [
      'Every room was sold in March, and all of them too early. A note in the calendar says why: trade fair. This year it is read in time.',
      'Toutes les chambres étaient vendues en mars, et toutes trop tôt. Une note dans le calendrier dit pourquoi : salon. Cette année, on la lit à temps.',
    ],
  },
  41: {
    name: 'Feu et évacuation',
    notes: ['L’alarme d’abord, l’eau ensuite.', 'Connaître deux sorties.', 'Fermer les portes derrière soi.'],
    story: [
      'The bin is burning, and the extinguisher hangs three steps away. Ana presses the alarm first. By the time the fire is out, help is already at the door.',
      'La corbeille brûle, l’extincteur est à trois pas. Ana déclenche d’abord l’alarme. Quand le feu est éteint, les secours sont déjà à la porte.',
    ],
  },
  42: {
    name: 'Santé et équilibre',
    notes: ['Bouger avant d’avoir mal.', 'Le sommeil est un équipement.', 'En parler tant que c’est petit.'],
    story: [
      'The back has been speaking for weeks, quietly. On Thursday it shouts. Since then the team stretches for three minutes, and nobody laughs about it any more.',
      'Depuis des semaines, le dos parle tout bas. Jeudi, il crie. Depuis, l’équipe s’étire trois minutes, et plus personne n’en rit.',
    ],
  },
  43: {
    name: 'Hydraulique',
    notes: [
      'Plus de pression avant d’ouvrir.',
      'Huile propre, longue vie.',
      'En mer, une fuite n’est jamais petite.',
    ],
    story: [
      'The gauge says zero. Lars waits, opens the test valve and hears a hiss. The gauge was broken, the pressure was not.',
      'Le manomètre indique zéro. Lars attend, ouvre la vanne d’essai et entend un sifflement. Le manomètre était en panne, pas la pression.',
    ],
  },
  44: {
    name: 'Travaux électriques',
    notes: [
      'Couper, verrouiller, tester.',
      'Sous tension, jusqu’à preuve du contraire.',
      'Une main dans la poche.',
    ],
    story: [
      'It is off, says the colleague. It was off yesterday, too, says the tester, and lights up red. Somebody had switched it on again, in the best of moods.',
      'C’est coupé, dit le collègue. Hier aussi, répond le testeur, et il s’allume en rouge. Quelqu’un l’avait remis en marche, de très bonne humeur.',
    ],
  },
  45: {
    name: 'Accompagner et donner un retour',
    notes: ['Décrire, ne pas juger.', 'Une chose à la fois.', 'Finir par une prochaine étape.'],
    story: [
      'You are always late, says one. You came at ten past on Monday and Tuesday, says the other, what happened? Only the second one gets an answer.',
      'Tu es toujours en retard, dit l’un. Lundi et mardi, tu es arrivé à dix, dit l’autre, que s’est-il passé ? Seul le second obtient une réponse.',
    ],
  },
  46: {
    name: 'Logiciels de tous les jours',
    notes: ['Un raccourci par semaine.', 'Un nom qui dit tout.', 'Partager le lien, pas la copie.'],
    story: [
      'Plan, Plan new, Plan new 2, Plan final, Plan final really. On Friday two teams build from two of them. Now there is one file and one link.',
      'Plan, Plan nouveau, Plan nouveau 2, Plan final, Plan vraiment final. Vendredi, deux équipes en suivent deux. Maintenant, il y a un fichier et un lien.',
    ],
  },
  47: {
    name: 'Sécurité informatique',
    notes: [
      'S’arrêter quand c’est urgent.',
      'Long vaut mieux qu’astucieux.',
      'Signaler, même après avoir cliqué.',
    ],
    story: [
      'The director writes at ten at night and needs gift cards, at once. Mila calls him. He is asleep, and very glad that she did.',
      'Le directeur écrit à dix heures du soir et veut des cartes cadeaux, tout de suite. Mila l’appelle. Il dormait, et il est très content de son appel.',
    ],
  },
  48: {
    name: 'À bord du navire',
    notes: ['C’est la mer qui décide.', 'Enjamber, ne jamais sauter.', 'L’équipage a le dernier mot.'],
    story: [
      'The waves are just within the limit. Wait, says the deckhand. The seventh one would have been the wrong one to step on. The eighth is flat.',
      'Les vagues sont juste dans la limite. Attends, dit le matelot. La septième aurait été la mauvaise. La huitième est plate.',
    ],
  },
  49: {
    name: 'Planifier et livrer',
    notes: [
      'Planifier la météo, pas la journée.',
      'Les pièces, puis les gens, puis les bateaux.',
      'Laisser de la marge.',
    ],
    story: [
      'Twelve people and a crane are on site. The bolt is in Hamburg. Since then the parts have to be there before anybody books a boat.',
      'Douze personnes et une grue sont sur place. Le boulon est à Hambourg. Depuis, les pièces arrivent avant qu’on réserve un bateau.',
    ],
  },
  50: {
    name: 'Survivre en mer',
    notes: ['Se couvrir avant d’être mouillé.', 'Rester ensemble.', 'Le sifflet, la lampe, puis les bras.'],
    story: [
      'Four people in the water are four small dots. Arm in arm they are one big one, and warmer. The helicopter sees them at the first pass.',
      'Quatre personnes à l’eau font quatre petits points. Bras dessus bras dessous, elles en font un grand, et plus chaud. L’hélicoptère les voit au premier passage.',
    ],
  },
  51: {
    name: 'L’anglais des techniciens',
    notes: ['Le dire simplement.', 'Les erreurs sont bienvenues.', 'Demander le mot.'],
    story: [
      'The thing for the other thing, says Pavel, and turns his hand. Spanner! says the whole boat. He has never forgotten the word again.',
      'Le truc pour l’autre truc, dit Pavel en tournant la main. Spanner ! répond tout le bateau. Il n’a plus jamais oublié le mot.',
    ],
  },
  52: {
    name: 'Travailler entre cultures',
    notes: [
      'La curiosité vaut mieux que d’avoir raison.',
      'Dire ce que « oui » veut dire.',
      'Chaque lieu a son heure.',
    ],
    story: [
      'Yes, says the partner, and nothing happens. It meant: I have heard you. Since then both teams end a call with who does what by when.',
      'Oui, dit le partenaire, et rien ne se passe. Cela voulait dire : je vous ai entendu. Depuis, chaque appel finit par qui fait quoi et pour quand.',
    ],
  },
  53: {
    name: 'Sécurité incendie',
    notes: ['Connaître deux sorties.', 'L’ascenseur reste en bas.', 'Compter ses clients.'],
    story: [
      'Twenty-three came out, twenty-four were in the book. Diego counts again. Then he sees the boy who went back for his bear, with a firefighter and the bear.',
      'Vingt-trois sont sortis, vingt-quatre sont dans le registre. Diego recompte. Puis il voit le garçon revenu chercher son ours, avec un pompier et l’ours.',
    ],
  },
};

const english = {
  moment: 'From an ordinary day',
  talk: ['What would you have done?', 'Who would you have asked?'],
  depth: [
    [
      'It sounds simple, and it is. It is also the first thing to go when time is short. That is why it stands at the beginning.',
      'Think of the last time that you skipped it. What made you hurry?',
    ],
    [
      'Do it the same way every time, also when nobody looks and also when it has gone well a hundred times.',
      'Say it out loud. What is said is done twice as often.',
    ],
    [
      'If you are in doubt, stop. A question costs a minute; everybody here would rather lose the minute.',
      'New colleagues see most. Ask them what they find odd.',
    ],
  ],
  today: ['For today', 'Choose one of the three.', 'Do it once, on purpose.', 'Tell somebody how it went.'],
};

const french: typeof english = {
  moment: 'Un jour comme les autres',
  talk: ['Qu’auriez-vous fait ?', 'À qui auriez-vous demandé ?'],
  depth: [
    [
      'Cela paraît simple, et ça l’est. C’est aussi la première chose que l’on oublie quand le temps manque. Voilà pourquoi elle vient au début.',
      'Pensez à la dernière fois où vous l’avez sautée. Qu’est-ce qui vous pressait ?',
    ],
    [
      'Faites-le chaque fois de la même façon, même quand personne ne regarde, même quand tout s’est bien passé cent fois.',
      'Dites-le à voix haute. Ce qui est dit est fait deux fois plus souvent.',
    ],
    [
      'Dans le doute, arrêtez-vous. Une question coûte une minute ; ici, chacun préfère perdre cette minute.',
      'Les nouveaux voient le plus. Demandez-leur ce qui les étonne.',
    ],
  ],
  today: [
    'Pour aujourd’hui',
    'Choisissez une des trois.',
    'Faites-la une fois, exprès.',
    'Racontez comment cela s’est passé.',
  ],
};

/** Pages for the only course that exists in Arabic, too. */
const arabicPages: Page[] = [
  [
    'يوم عادي',
    'يصل زميل جديد في الثامنة صباحًا. لا أحد ينتظره، والمكتب مغلق.',
    'ماذا كنت ستفعل؟',
    'من كنت ستسأل؟',
  ],
  [
    'قل كيف يبدو العمل الجيد',
    'الأمر بسيط، وهو أول ما ننساه حين يضيق الوقت. لذلك يأتي في البداية.',
    'فكّر في أول يوم لك هنا.',
  ],
  [
    'اسأل قبل أن تجيب',
    'السؤال يكلّف دقيقة واحدة، والجميع هنا يفضّل أن يخسر هذه الدقيقة.',
    'الزملاء الجدد يرون أكثر.',
  ],
  ['لهذا اليوم', 'اختر واحدة من هذه الأفكار.', 'جرّبها مرة واحدة.', 'أخبر زميلًا كيف سارت.'],
];

const FRENCH_ID = 50;
const SECONDS_A_PAGE = 20;

/** The pages that every course of a skill shares: a moment from the job, its three notes, a task. */
const sharedPages = (texts: typeof english, story: string, notes: string[]): Page[] => [
  [texts.moment, story, ...texts.talk],
  ...notes.map((note, index): Page => [note, ...texts.depth[index % texts.depth.length]]),
  texts.today as Page,
];

/** Lengthens a self-paced module's document and adds a French one. The app sorts activities by their ids. */
export function withReading(module: Module, notes: string[]): Module {
  const reading = readings[module.skillId];
  const { moduleId, name, description, activities } = module;
  const found = activities.find(({ activityType }) => activityType === ActivityType.DOCUMENT);
  const own = found ?? doc(moduleId * 100, 'The short version', 'pdf', [[name, description]]);
  if (!reading || own.activityType !== ActivityType.DOCUMENT) return module;

  const [story, histoire] = reading.story;
  const more: Record<string, Page[]> = {
    en: sharedPages(english, story, notes),
    fr: sharedPages(french, histoire, reading.notes),
    ar: arabicPages,
  };
  const lengthen = (activity: Activity): Activity => {
    const isSame = activity === own || activity.variantOf === own.activityId;
    if (!isSame || activity.activityType !== ActivityType.DOCUMENT) return activity;
    const pages = [...activity.pages, ...(more[activity.language ?? 'en'] ?? [])];
    return { ...activity, pages, volume: pages.length, estimatedDuration: pages.length * SECONDS_A_PAGE };
  };
  const listed = found ? activities : [own, ...activities];
  const isTranslated = activities.some(({ variantOf }) => variantOf === own.activityId);
  const translation: Activity = {
    ...own,
    activityId: own.activityId + FRENCH_ID,
    name: 'L’essentiel',
    language: 'fr',
    variantOf: own.activityId,
    pages: [[reading.name, `Le module « ${name} » en quelques pages.`, ...reading.notes]],
  };
  return { ...module, activities: (isTranslated ? listed : [...listed, translation]).map(lengthen) };
}
