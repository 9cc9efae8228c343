import { memo } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { dateText } from '../../models/dateText';
import { AppTag } from '../../ui/AppTag';
import { AppText, TextType } from '../../ui/AppText';
import { ProgressCircle } from '../../ui/ProgressCircle';
import { AppImage } from '../../ui/pictures/AppImage';
import { raisedCard } from '../../ui/raisedCard';
import { hasLargeTexts, textScale } from '../../ui/textScale';
import { type Figure, figuresOfArtefact, figuresOfModule, getModuleTypeText } from './reportFigures';
import type { ArtefactReport, LearnerModuleReport } from './requests';

const dayOf = (date: string | null | undefined) => dateText(date, 'MMM, Do YYYY');

const capitalized = (text: string | null | undefined) =>
  text ? text.charAt(0).toUpperCase() + text.slice(1) : '-';

/** The first skill, and how many there are besides. */
function SkillTag({ skills }: Pick<ArtefactReport, 'skills'>) {
  const names = typeof skills === 'string' ? skills.split(',') : (skills ?? []).map(({ label }) => label);
  return (
    <AppTag
      text={capitalized(names[0]?.trim())}
      tailContent={names.length > 1 ? `+${names.length - 1}` : ''}
      ctrStyle={styles.tag}
    />
  );
}

const FigureCell = ({ icon, isPublished, text }: Figure) => (
  <View style={styles.figure}>
    <AppImage
      renderOnlyIcon
      source={icon}
      size={18}
      tintColor={CurrentTheme.Theme.TEXTCOLORTWO}
      {...(isPublished ? { vectorIcon: true, vectorIconType: 'MaterialCommunityIcons' } : { fontIcon: true })}
    />
    <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.figureText}>
      {text}
    </AppText>
  </View>
);

function Completion({ module }: { module: LearnerModuleReport }) {
  const { common, module: moduleTexts, learnerAnalytics } = CurrentLanguage.Language;
  const percentage = Math.round(module.completionLevel ?? 0);
  const date = dayOf(module.completedOn);
  const completed = date ? fillTerms(moduleTexts.completedOnText, { date }) : common.completedText;
  return (
    <View style={styles.completion}>
      <ProgressCircle
        showsText
        size={45}
        thickness={5}
        strokeCap="round"
        progress={percentage / 100}
        color={AppHelper.getProgressBarColor(percentage)}
        unfilledColor={CurrentTheme.Theme.SILVER}
        formatText={() => (
          <AppText type={TextType.XXSBOLD} allowFontScaling={false} style={styles.title}>
            {`${percentage}%`}
          </AppText>
        )}
      />
      <AppText type={TextType.SSEMIBOLD} numberOfLines={3} style={styles.state}>
        {percentage === 100 ? completed : learnerAnalytics.completionText}
      </AppText>
    </View>
  );
}

interface UserModuleAnalyticsItemViewProps {
  item: LearnerModuleReport | ArtefactReport;
  /** True for the learner's own modules, which come with the points that they gave. */
  canIncludeLeaderboardPoints?: boolean;
  isArtefact?: boolean;
}

/** What a learner has reached in one module or content item. */
export const UserModuleAnalyticsItemView = memo(function UserModuleAnalyticsItemView({
  item,
  canIncludeLeaderboardPoints = false,
  isArtefact = false,
}: UserModuleAnalyticsItemViewProps) {
  const artefact = item as ArtefactReport;
  const module = item as LearnerModuleReport;
  const enrolledOn = dayOf(item.enrolledOn);
  const figures = isArtefact
    ? figuresOfArtefact(artefact)
    : figuresOfModule(module, canIncludeLeaderboardPoints);
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <View style={styles.titles}>
          <AppText type={TextType.BOLD} numberOfLines={2} style={styles.title}>
            {capitalized(isArtefact ? artefact.artifactName : module.moduleName)}
          </AppText>
          <AppText type={TextType.SNORMAL} numberOfLines={2} style={styles.figureText}>
            {`(${(isArtefact ? artefact.artifactProvider : getModuleTypeText(module)) || '-'})`}
          </AppText>
        </View>
        <SkillTag
          skills={
            isArtefact
              ? artefact.skills
              : module.skillNames || [{ optionId: 0, label: module.skillName ?? '' }]
          }
        />
      </View>
      <View style={styles.figures}>
        {figures.map((column, index) => (
          <View key={index} style={styles.column}>
            {column.map((figure) => (
              <FigureCell key={figure.icon} {...figure} />
            ))}
          </View>
        ))}
      </View>
      <View style={styles.engagement}>
        <AppText type={TextType.SSEMIBOLD} numberOfLines={3} style={styles.enrolment}>
          {enrolledOn && fillTerms(CurrentLanguage.Language.module.enrolledOnText, { date: enrolledOn })}
        </AppText>
        {isArtefact ? (
          <AppText type={TextType.SSEMIBOLD} style={styles.state}>
            {artefact.completedStatus}
          </AppText>
        ) : (
          <Completion module={module} />
        )}
      </View>
    </View>
  );
});

const { Theme } = CurrentTheme;
/** Two blocks of this width fit side by side on the smallest phones; with large text, each takes a line. */
const HALF = 115 * textScale();

const styles = AppStyleSheet.create({
  card: { ...raisedCard },
  header: {
    flexDirection: hasLargeTexts() ? 'column' : 'row',
    alignItems: 'flex-start',
    gap: 12,
    padding: 14,
  },
  titles: { flexGrow: 1, flexShrink: 1, flexBasis: hasLargeTexts() ? 'auto' : 0, gap: 2 },
  title: { color: Theme.TEXTCOLOR },
  tag: { maxWidth: hasLargeTexts() ? '100%' : '45%' },
  figures: {
    flexDirection: hasLargeTexts() ? 'column' : 'row',
    gap: 12,
    padding: 14,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    borderColor: Theme.PALEGREY,
  },
  column: { flexGrow: 1, flexShrink: 1, flexBasis: hasLargeTexts() ? 'auto' : 0, gap: 10 },
  figure: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  figureText: { flexShrink: 1, color: Theme.TEXTCOLORTWO },
  engagement: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    padding: 14,
  },
  enrolment: { flexGrow: 1, flexShrink: 1, flexBasis: HALF, color: Theme.TEXTCOLOR },
  completion: {
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: HALF,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
  },
  state: { flexShrink: 1, color: Theme.TEXTCOLOR },
});
