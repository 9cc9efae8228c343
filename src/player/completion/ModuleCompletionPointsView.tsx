import { type Ref, type RefObject, useRef } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import type { Navigation } from '../../core/Navigation';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CommonStyles } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { LearnerModule } from '../../models/module/LearnerModule';
import { AppShareView } from '../../modules/AppShareView';
import { AppButton } from '../../ui/AppButton';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppImage } from '../../ui/pictures/AppImage';
import { SVGView } from '../../ui/pictures/SVGView';
import { Touchable } from '../../ui/Touchable';
import { pointsText } from '../frame/points';

interface ModuleCompletionPointsViewProps {
  forwardedRef: RefObject<ModalBoxHandle | null>;
  /** Points by category; the keys are the server's names. */
  moduleCompletionPoints: Record<string, number>;
  moduleData: LearnerModule;
  navigation: Navigation;
  canShowSurveyTrigger: boolean;
  canShowCertificateTrigger: boolean;
  /** The learner is about to share the module. */
  onShare: () => void;
  onOpenSurvey: () => void;
  onOpenCertificate: () => void;
  isLandscape: boolean;
}

/** "onTimePoints" → "On time points" */
function categoryLabel(category: string): string {
  const words = category.replace(/([a-z\d])([A-Z])/g, '$1 $2').replace(/[_-]+/g, ' ');
  return words.charAt(0).toUpperCase() + words.slice(1).toLowerCase();
}

/** Congratulates on a completed module, with the points earned and what can follow. */
export function ModuleCompletionPointsView(props: ModuleCompletionPointsViewProps) {
  const { forwardedRef, moduleCompletionPoints, moduleData, isLandscape } = props;
  const shareSheet = useRef<ModalBoxHandle>(null);
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { activity, common, header, learnerAnalytics, module } = CurrentLanguage.Language;
  const { Theme } = CurrentTheme;

  const earned = Object.entries(moduleCompletionPoints);
  const total = earned.reduce((sum, [, points]) => sum + (Number(points) || 0), 0);
  const { canShowSurveyTrigger, canShowCertificateTrigger } = props;
  const canShare = Boolean(ApplicationSettingsHelper.enableShareUrl);
  const leaveFor = (open: () => void) => () => {
    forwardedRef.current?.close();
    open();
  };
  const message = `${module.moduleCompletionMessage} ${moduleData.name}.\n${module.pleaseCheckOutThisText}`;

  return (
    <AppModalBox
      ref={forwardedRef as Ref<ModalBoxHandle>}
      position="bottom"
      backButtonClose
      backdropColor={Theme.BLACK}
      style={[styles.sheet, { width: window.width, height: window.height, paddingTop: top }]}
    >
      <View style={styles.header}>
        <AppImage
          fontIcon
          source={ImageAssets.cancelSVG}
          size={18}
          tintColor={Theme.TEXTCOLOR}
          onPress={() => forwardedRef.current?.close()}
          accessibilityLabel={common.closeText}
          testID="module-points-close"
          containerStyle={CommonStyles.topBarButtonContainer}
        />
      </View>
      <ScrollView contentContainerStyle={styles.content} showsVerticalScrollIndicator={false}>
        {!isLandscape && <SVGView source={SvgAssets.accomplishmentVIEW} width={220} height={180} />}
        <View style={styles.texts}>
          <AppText type={TextType.XLBOLD} accessibilityRole="header" style={styles.title}>
            {activity.congratulationsText}
          </AppText>
          <AppText style={styles.text}>{fillTerms(module.youCompletedTheModule)}</AppText>
        </View>
        {total > 0 && (
          <View style={styles.points}>
            {earned.map(([category, points]) => (
              <View key={category} style={styles.row}>
                <AppText style={styles.category}>{categoryLabel(category)}</AppText>
                <AppText type={TextType.SEMIBOLD} style={styles.value}>
                  {pointsText(points)}
                </AppText>
              </View>
            ))}
            <View style={[styles.row, styles.total]}>
              <AppText type={TextType.BOLD} style={styles.category}>
                {learnerAnalytics.pointsEarned}
              </AppText>
              <AppText type={TextType.LBOLD} style={styles.value} testID="module-points-total">
                {pointsText(total)}
              </AppText>
            </View>
          </View>
        )}
        {(canShowSurveyTrigger || canShowCertificateTrigger) && (
          <AppText style={styles.text}>{module.whatNextText}</AppText>
        )}
        <View style={styles.actions}>
          {canShowSurveyTrigger && (
            <AppButton
              buttonNeutral
              title={fillTerms(module.takeSurveyText)}
              onPress={leaveFor(props.onOpenSurvey)}
              testID="module-points-survey"
            />
          )}
          {canShowCertificateTrigger && (
            <AppButton
              buttonNeutral
              title={module.certificateText}
              onPress={leaveFor(props.onOpenCertificate)}
              testID="module-points-certificate"
            />
          )}
        </View>
      </ScrollView>
      {canShare && (
        <>
          <Touchable
            onPress={() => {
              props.onShare();
              shareSheet.current?.open();
            }}
            style={[styles.share, { height: 50 + bottom, paddingBottom: bottom }]}
            testID="module-points-share"
          >
            <AppImage fontIcon renderOnlyIcon source={ImageAssets.share} size={20} tintColor={Theme.WHITE} />
            <AppText type={TextType.SEMIBOLD} style={styles.shareText}>
              {header.share}
            </AppText>
          </Touchable>
          <AppShareView
            forwardedRef={shareSheet}
            navigation={props.navigation}
            shareConfig={moduleData.shareModuleData}
            buzzPostContent={message}
            moduleCompletionModalRef={forwardedRef}
          />
        </>
      )}
    </AppModalBox>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  sheet: {
    paddingBottom: 0,
    borderRadius: 0,
    borderTopStartRadius: 0,
    borderTopEndRadius: 0,
    backgroundColor: Theme.WHITE,
  },
  header: { flexDirection: 'row', justifyContent: 'flex-end', height: 44, paddingHorizontal: 4 },
  content: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'space-evenly',
    gap: 24,
    paddingHorizontal: 20,
    paddingBottom: 24,
  },
  texts: { alignItems: 'center', gap: 8 },
  title: { fontSize: 30, textAlign: 'center', color: Theme.TEXTCOLOR },
  text: { textAlign: 'center', color: Theme.TEXTCOLORSIX },
  points: {
    width: '85%',
    maxWidth: 420,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: Theme.GREY,
    borderRadius: 12,
    overflow: 'hidden',
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10, paddingHorizontal: 16 },
  total: { paddingVertical: 14, backgroundColor: Theme.WARNING2 },
  category: { flex: 1, color: Theme.TEXTCOLOR },
  value: { color: Theme.TEXTCOLOR },
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-evenly', gap: 12, width: '100%' },
  share: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    alignSelf: 'stretch',
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  shareText: { color: Theme.WHITE },
});
