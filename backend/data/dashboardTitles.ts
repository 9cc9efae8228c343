/** Titles of dashboard widgets in French and Arabic. */
const translations: Record<string, [french: string, arabic: string]> = {
  // biome-ignore-start lint/suspicious/noTemplateCurlyInString: the app fills these placeholders
  '${terms.liveModule} now': ['En direct maintenant', 'مباشر الآن'],
  '${terms.modules} to do': ['À faire', 'المهام'],
  '${terms.programs}': ['Programmes', 'البرامج'],
  '${terms.skillsFull} in progress': ['Compétences en cours', 'مهارات قيد التعلّم'],
  'Recommended ${terms.modules}': ['Pour vous', 'موصى بها لك'],
  'Trending ${terms.modules}': ['Tendances', 'الأكثر رواجًا'],
  // biome-ignore-end lint/suspicious/noTemplateCurlyInString: end
  'Before you go offshore': ['Avant de partir en mer', 'قبل السفر إلى البحر'],
  Coaching: ['Coaching', 'التوجيه'],
  Collections: ['Collections', 'المجموعات'],
  Creators: ['Créateurs', 'المبدعون'],
  'Learning partners': ['Partenaires', 'شركاء التعلّم'],
  'Learning teams': ['Équipes', 'فرق التعلّم'],
  'My certificates': ['Mes certificats', 'شهاداتي'],
  'My crew': ['Mon équipe', 'فريقي'],
  'My growth': ['Ma progression', 'تطوّري'],
  'My journeys': ['Mes parcours', 'مساراتي'],
  'My progress': ['Mes progrès', 'تقدّمي'],
  'My skills': ['Mes compétences', 'مهاراتي'],
  'My team': ['Mon équipe', 'فريقي'],
  'New this season': ['Nouveautés de la saison', 'جديد هذا الموسم'],
  'Pick up where you left off': ['Reprendre', 'تابع من حيث توقفت'],
  Surveys: ['Enquêtes', 'الاستبيانات'],
  'To do': ['À faire', 'المهام'],
  'Waiting for you': ['En attente', 'بانتظارك'],
};

/** A dashboard widget with its title in all languages. */
export function widget(title: string, more: Record<string, unknown> = {}) {
  const [fr, ar] = translations[title] ?? [];
  return { enabled: true, title, ...(fr && { locale: { title: { fr, ar } } }), udfAssociations: {}, ...more };
}
