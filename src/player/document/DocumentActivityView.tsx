import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { showAlert } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { EMPTY_VIEW_SVG_HEIGHT, EMPTY_VIEW_SVG_WIDTH } from '../../core/theme/CommonStyles';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { SvgAssets } from '../../core/theme/SvgAssets';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppEmptyDataView } from '../../ui/EmptyDataView';
import { LoadingMask } from '../../ui/LoadingMask';
import { DataFetchAndDisplayPattern } from '../../ui/lists/DataFetchAndDisplayPattern';
import { useLoad } from '../../ui/lists/useLoad';
import { OrientationHelper } from '../../ui/OrientationHelper';
import { useBackPress } from '../../ui/useBackPress';
import { ActivityLanguageChangeModal } from '../ActivityLanguageChangeModal';
import { ActivityPlayerHelpers, type ContentLanguageOption } from '../ActivityPlayerHelpers';
import type { ActivityPlayerProps } from '../ActivityPlayerProps';
import { ActivityUpdateAnalyticsView } from '../analytics/ActivityUpdateAnalyticsView';
import { ActivityHeader } from '../frame/ActivityHeader';
import { useLeaveActivity } from '../useLeaveActivity';
import { DocumentReader } from './DocumentReader';
import { getDocumentActivityDetails } from './requests';

/** Phones are held upright everywhere else. */
function useFreeOrientation() {
  useEffect(() => {
    OrientationHelper.unlockOrientations();
    return () => OrientationHelper.lockToOrientation(OrientationHelper.OrientationStates.PORTRAIT);
  }, []);
}

/** Reads a document, in the language that the learner chooses. */
export function DocumentActivityView(props: ActivityPlayerProps) {
  const { activityId, activityVariantsInfo, moduleId, isHostedModule } = props;
  const languages = ActivityPlayerHelpers.getActivityAvailableLanguages(activityVariantsInfo);
  const preferred = props.contentLanguageOfPreferredActivityOfAVariant;
  const [open, setOpen] = useState(() => ({
    activityId,
    language: preferred,
    // Who has not read any of it yet is asked, unless the language of the app is there.
    isChosen:
      languages.length < 2 ||
      props.hasUserAccessedAnyVariantOfActivity ||
      preferred === CurrentLanguage.languageKey,
  }));
  const leaving = useLeaveActivity();
  const languageBox = useRef<ModalBoxHandle>(null);
  useFreeOrientation();

  const load = useLoad({
    key: ['documentActivity', open.activityId, isHostedModule, moduleId],
    load: () => getDocumentActivityDetails({ activityId: open.activityId, isHostedModule, moduleId }),
    isEnabled: open.isChosen,
  });

  const begin = useEffectEvent(() => {
    props.onAnyActivityOpened();
    if (!open.isChosen) languageBox.current?.open();
  });
  useEffect(() => begin(), []);

  const giveUp = useEffectEvent(() => {
    ActivityPlayerHelpers.showSnackBarOnNetworkErrorForActivities();
    leaving.leave(props.onBack);
  });
  useEffect(() => {
    if (load.error) giveUp();
  }, [load.error]);

  const changeLanguage = ({ id }: ContentLanguageOption) => {
    const variant = activityVariantsInfo.find(({ contentLanguage }) => contentLanguage === id);
    if (!variant || (open.isChosen && id === open.language)) return;
    setOpen({ activityId: variant.activityId, language: id, isChosen: true });
    props.onChangeLanguage(variant.activityId, id);
  };

  useBackPress(() => {
    const { common, module } = CurrentLanguage.Language;
    showAlert({
      title: common.alert.closeConfirmationText,
      message: module.alert.closeActivityConfirmationText,
      buttons: [
        { text: common.noText },
        { text: common.yesText, onPress: () => leaving.leave(props.onExitModuleOrActivity) },
      ],
      isCancelable: true,
    });
    return true;
  });

  const showFailure = () => (
    <AppEmptyDataView
      showRetryButton
      onPressRetryButton={load.retry}
      icon={SvgAssets.pugVIEW}
      width={EMPTY_VIEW_SVG_WIDTH}
      height={EMPTY_VIEW_SVG_HEIGHT}
      text={CurrentLanguage.Language.common.emptyView.sorryWeAreLost}
    />
  );
  return (
    <View style={styles.screen}>
      {/* The reader brings its own. */}
      {!load.data && (
        <ActivityHeader activityName={props.activityName} show onBack={() => leaving.leave(props.onBack)} />
      )}
      <DataFetchAndDisplayPattern
        loadingState={load.loadingState}
        showFetchingMessage={() => <LoadingMask text={CurrentLanguage.Language.loadingMask.activities} />}
        showEmptyData={showFailure}
        showOfflineNotAvailableMessage={showFailure}
        showData={() => (
          <DocumentReader
            {...props}
            key={load.data!.analyticsId}
            // Another language is nothing new.
            isNewActivity={props.isNewActivity && open.activityId === activityId}
            document={load.data!}
            variantActivityId={open.activityId}
            language={open.language}
            onTranslate={languages.length > 1 ? () => languageBox.current?.open() : undefined}
            leaving={leaving}
          />
        )}
      />
      {languages.length > 1 && (
        <ActivityLanguageChangeModal
          forwardedRef={languageBox}
          languages={languages}
          selectedLanguageId={open.language}
          onChangeLanguage={changeLanguage}
          canShowCancel={open.isChosen}
        />
      )}
      <ActivityUpdateAnalyticsView
        canShow={leaving.isLeaving}
        isThisTheLastActivityToComplete={props.isThisTheLastActivityToComplete}
      />
    </View>
  );
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
});
