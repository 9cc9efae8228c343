import { View } from 'react-native';
import { SimpleFileHelper } from '../../../core/files/SimpleFileHelper';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { readNumber } from '../../../core/lib/readValues';
import type { Navigation } from '../../../core/Navigation';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { LearnerModule } from '../../../models/module/LearnerModule';
import { navigateModuleItemToModule } from '../../../shell/navigation/NavigationHelper';
import { AppText, TextType } from '../../../ui/AppText';
import { plainText } from '../../../ui/html/plainText';
import { AppImage } from '../../../ui/pictures/AppImage';
import type { CoachedModule } from './openCoaching';
import { ProgressButton } from './ProgressButton';

interface ModuleCardItemProps {
  moduleData: CoachedModule;
  navigation: Navigation;
  isFromCoachingHistory: boolean;
  onOpen: () => void;
}

const percentageOf = ({ moduleInfo }: CoachedModule) => readNumber(moduleInfo.completionPercentage, 0);

/** A module at 100 % can't be opened from here, even if the server doesn't count it as completed yet. */
export const isAllDone = (module: CoachedModule) => percentageOf(module) === 100;

/** One module of a coaching, and the way into it. */
export function ModuleCardItem(props: ModuleCardItemProps) {
  const { moduleData, navigation, isFromCoachingHistory, onOpen } = props;
  const { name, description, moduleImageUrl, activityCount } = moduleData.moduleInfo;
  const estimatedTime = readNumber(moduleData.moduleInfo.estimatedTime, 0);
  const { artifact, common, filter, module, mySkills } = CurrentLanguage.Language;
  const duration = estimatedTime < 1 ? `<1 ${artifact.minText}` : `${estimatedTime} ${artifact.minsText}`;
  const isStarted = percentageOf(moduleData) > 0;
  const isDone = isAllDone(moduleData);
  const text = isStarted ? common.continueText : mySkills.startLearning;
  return (
    <View style={styles.card}>
      <AppImage source={{ uri: moduleImageUrl }} pictureStyles={styles.picture} />
      <View style={styles.content}>
        <AppText type={TextType.SEMIBOLD} numberOfLines={1}>
          {name}
        </AppText>
        {Boolean(description) && (
          <AppText type={TextType.SNORMAL} numberOfLines={1} style={styles.detail}>
            {plainText(description).replaceAll('\n', ' ')}
          </AppText>
        )}
        <AppText type={TextType.SNORMAL} style={styles.detail}>
          {`${SimpleFileHelper.capitalizeFirstLetter(fillTerms(module.activitiesText))}: ${activityCount ?? 0}`}
        </AppText>
        <AppText type={TextType.SNORMAL} style={styles.detail}>
          {`${fillTerms(filter.duration)}: ${duration}`}
        </AppText>
        {!isFromCoachingHistory && (
          <View style={styles.foot}>
            <ProgressButton
              title={isDone ? common.completedText : text}
              subject={name}
              isDone={isDone}
              onPress={() => {
                onOpen();
                navigateModuleItemToModule(new LearnerModule(moduleData.moduleInfo), navigation);
              }}
            />
          </View>
        )}
      </View>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  card: {
    flexDirection: 'row',
    gap: 12,
    padding: 12,
    borderRadius: 8,
    borderWidth: 1,
    borderColor: Theme.BORDER4,
    backgroundColor: Theme.WHITE,
  },
  picture: { width: 80, height: 87, borderRadius: 6 },
  content: { flex: 1, gap: 4 },
  detail: { color: Theme.GREY10 },
  foot: { alignItems: 'flex-end', marginTop: 4 },
});
