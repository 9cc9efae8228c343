import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { AppHelper } from '../../core/AppHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { type SvgAsset, SvgAssets } from '../../core/theme/SvgAssets';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppTooltip } from '../../ui/dialogs/AppTooltip';
import { SVGView } from '../../ui/pictures/SVGView';
import type { Growth } from './growthPath';
import type { SkillMetrics } from './requests';

interface MySkillMetricsWidgetProps {
  metricsData: SkillMetrics;
  programName?: string;
  /** The learner is looking at a skill before adding it, so there are no figures yet. */
  isFromAddSkill?: boolean;
  lxpgrowthmetrics?: Growth | null;
}

interface TileProps {
  icon: SvgAsset;
  value: string | number | null | undefined;
  name: string;
  children?: ReactNode;
}

const Tile = ({ icon, value, name, children }: TileProps) => (
  <View style={styles.tile}>
    <SVGView source={icon} width={32} height={32} />
    <View style={styles.tileTexts}>
      <View style={styles.value}>
        <AppText type={TextType.BOLD} numberOfLines={2} testID="scoreValue">
          {typeof value === 'string' ? value : Math.round(value ?? 0)}
        </AppText>
        {children}
      </View>
      <AppText type={TextType.XSNORMAL} numberOfLines={3} style={styles.quiet} testID="scoreNameText">
        {name}
      </AppText>
    </View>
  </View>
);

function CompletionTile({ modules, artifacts }: SkillMetrics) {
  const { common, terms } = CurrentLanguage.Language;
  const [done, all] = (['completedCount', 'totalCount'] as const).map((count) => ({
    modules: modules?.[count] ?? 0,
    artefacts: artifacts?.[count] ?? 0,
  }));
  const lines = [
    `${done.modules}/${all.modules} ${fillTerms(terms.modules)}`,
    `${done.artefacts}/${all.artefacts} ${fillTerms(terms.artefacts)}`,
  ];
  return (
    <Tile
      icon={SvgAssets.completedEnrolled}
      value={`${done.modules + done.artefacts}/${all.modules + all.artefacts}`}
      name={`${common.completedText}  /  ${common.enrolledText}`}
    >
      <View testID="informationIcon">
        <AppTooltip isAbove message={lines.join('\n')} color={Theme.BLACK} />
      </View>
    </Tile>
  );
}

const hoursOf = (done: number | null | undefined, target: number) =>
  `${AppHelper.readableHours(done ?? 0)}/${AppHelper.readableHours(target)}`;

function Stats({ metrics, growth }: { metrics: SkillMetrics; growth?: Growth | null }) {
  const { isLXPProEnabled, isLXPGrowthEnabled } = ApplicationSettingsHelper;
  const { peopleAnalytics, adaptiveJourney, mySkills } = CurrentLanguage.Language;
  const hours = metrics.learningHours?.target ?? 0;
  const minutes = growth?.targetLearningMinutes ?? 0;
  return (
    <View style={styles.stats}>
      {isLXPProEnabled && (
        <>
          <Tile
            icon={SvgAssets.assesmentScore}
            value={metrics.degree360AssessmentScore}
            name={peopleAnalytics.assessmentScore}
          />
          <Tile
            icon={SvgAssets.agilityScore}
            value={metrics.learningAgilityScore}
            name={adaptiveJourney.learningAgilityScore}
          />
        </>
      )}
      <CompletionTile {...metrics} />
      {isLXPProEnabled && hours > 0 && (
        <Tile
          icon={SvgAssets.targetHours}
          value={hoursOf(metrics.learningHours?.current, hours)}
          name={mySkills.learningTargetHours}
        />
      )}
      {isLXPGrowthEnabled && minutes > 0 && (
        <Tile
          icon={SvgAssets.targetHours}
          value={hoursOf((growth?.completedLearningMinutes ?? 0) / 60, minutes / 60)}
          name={mySkills.learningTargetHours}
        />
      )}
    </View>
  );
}

/** The family of a skill and the learner's score; a press shows the figures behind the score. */
export function MySkillMetricsWidget(props: MySkillMetricsWidgetProps) {
  const { metricsData, programName, isFromAddSkill = false, lxpgrowthmetrics } = props;
  const [isOpen, setOpen] = useState(false);
  const { mySkills } = CurrentLanguage.Language;
  const { skillScore } = metricsData;
  const hasScore =
    ApplicationSettingsHelper.isLXPProEnabled && skillScore != null && Math.round(skillScore) >= 0;
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <View style={styles.family}>
          <AppText type={TextType.BOLD}>{mySkills.family}</AppText>
          <AppText type={TextType.SNORMAL} style={styles.quiet} testID="program-name">
            {programName}
          </AppText>
        </View>
        {hasScore && (
          <View style={styles.score}>
            <AppText type={TextType.LBOLD} testID="skill-score">
              {Math.round(skillScore)}
            </AppText>
            <AppText type={TextType.XSNORMAL} style={styles.quiet}>
              {fillTerms(mySkills.skillScore)}
            </AppText>
          </View>
        )}
      </View>
      {isOpen && metricsData.modules && <Stats metrics={metricsData} growth={lxpgrowthmetrics} />}
      {!isFromAddSkill && (
        <>
          <View style={styles.line} />
          <AppButton
            buttonNeutral
            title={fillTerms(isOpen ? mySkills.hideSkillStat : mySkills.showSkillStat)}
            onPress={() => setOpen(!isOpen)}
            aria-expanded={isOpen}
            image={isOpen ? ImageAssets.upArrowMySkillMetrics : ImageAssets.downArrowMySkillMetrics}
            fontIcon
            isRightSidedIcon
            size={10}
            tintColor={CurrentTheme.Theme.ALERT}
            textType={TextType.SSEMIBOLD}
            textStyle={styles.toggleText}
            containerStyle={styles.toggle}
            testID="btn-skill-stat"
          />
        </>
      )}
    </View>
  );
}

const { Theme } = CurrentTheme;
const GREY = '#d9d9d9';

const styles = AppStyleSheet.create({
  card: {
    margin: 12,
    marginBottom: 0,
    borderWidth: 0.5,
    borderColor: GREY,
    borderRadius: 8,
    backgroundColor: Theme.WHITE,
  },
  top: { flexDirection: 'row', justifyContent: 'space-between', gap: 12, padding: 12 },
  family: { flex: 1, gap: 2 },
  score: { alignItems: 'center' },
  quiet: { color: Theme.TEXTCOLORTWO },
  stats: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 16, paddingHorizontal: 12, paddingVertical: 8 },
  tile: { flexDirection: 'row', alignItems: 'center', gap: 8, width: '50%', paddingEnd: 8 },
  tileTexts: { flex: 1 },
  value: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  line: { alignSelf: 'center', width: '90%', height: 0.5, marginTop: 10, backgroundColor: GREY },
  toggle: { backgroundColor: Theme.TRANSPARENT, elevation: 0, shadowOpacity: 0 },
  toggleText: { color: Theme.PRIMARYCOLOR },
});
