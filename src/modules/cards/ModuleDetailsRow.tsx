import { memo } from 'react';
import { View } from 'react-native';
import { PlatformHelper } from '../../core/device/PlatformHelper';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { fillTerms } from '../../core/languages/fillTerms';
import { showAlert } from '../../core/notices';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { showActionSheet } from '../../media/pickers/showActionSheet';
import { hasAttendedBatch } from '../../models/module/attendance';
import { LearnerModule } from '../../models/module/LearnerModule';
import { Module } from '../../models/module/Module';
import { useLazyBox } from '../../shell/useLazyBox';
import { AppButton, ButtonTypes } from '../../ui/AppButton';
import type { ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BottomSheet } from '../../ui/dialogs/BottomSheet';
import { noticeIfSlow } from '../../ui/dialogs/noticeIfSlow';
import { StatusBarConfiguration } from '../../ui/StatusBarConfiguration';
import { ClassRoomModuleItem } from './rows/ClassRoomModuleItem';
import { LiveModuleItem } from './rows/LiveModuleItem';
import { MOOCModuleItem } from './rows/MOOCModuleItem';
import type { ModuleRowProps } from './rows/ModuleRowProps';
import { SelfPacedModuleItem, type SelfPacedModuleItemProps } from './rows/SelfPacedModuleItem';

export interface ModuleDetailsRowProps
  extends Omit<SelfPacedModuleItemProps, 'moduleData' | 'onClickContextMenu'> {
  rowData: LearnerModule;
}

const { SELFPACED, LIVE, MOOC, CLASSROOM } = Module.ModuleTypes;
const { ATTENDED } = LearnerModule.LiveModuleAttendanceStatus;

/** Returns false and shows an alert if another module has to be completed first. */
function isOpen({ preRequisiteModules }: LearnerModule): boolean {
  const [first] = preRequisiteModules ?? [];
  if (!first) return true;
  const { common, module } = CurrentLanguage.Language;
  showAlert({
    title: module.preRequisiteText,
    message: fillTerms(module.pendingPreRequisiteAlertText, {
      pendingModuleName: first.name ?? '',
    }),
    buttons: [{ text: common.okayText }],
  });
  return false;
}

/**
 * Learners who have attended can't unenrol here: they would leave all batches of a class, and lose their
 * attendance.
 */
const hasAttended = (module: LearnerModule) =>
  module.isLiveModule()
    ? module.liveModuleAttendanceStatus === ATTENDED || module.isComplete === true
    : module.isClassRoomModule() && hasAttendedBatch(module);

interface OptionsSheetProps {
  forwardedRef: (handle: ModalBoxHandle | null) => void;
  onUnEnroll: () => void;
  onCancel: () => void;
}

const OptionsSheet = ({ forwardedRef, onUnEnroll, onCancel }: OptionsSheetProps) => {
  const { common, module } = CurrentLanguage.Language;
  return (
    <BottomSheet ref={forwardedRef} swipeToClose={false}>
      <StatusBarConfiguration androidBgColor={CurrentTheme.Theme.NEUTRALCOLOR} />
      <View style={styles.buttons}>
        <AppButton buttonNeutral type={ButtonTypes.ALERT} title={module.unEnroll} onPress={onUnEnroll} />
        <AppButton buttonNeutral type={ButtonTypes.INFO} title={common.cancelText} onPress={onCancel} />
      </View>
    </BottomSheet>
  );
};

/** A module as a row of any list. Its look depends on the type of the module and on the list. */
export const ModuleDetailsRow = memo(function ModuleDetailsRow(props: ModuleDetailsRowProps) {
  const { rowData, onPress, hideModuleInfo } = props;
  const showUnEnrollButton = props.showUnEnrollButton === true && !hasAttended(rowData);
  const sheet = useLazyBox();

  const unEnrollModule = (moduleId: number, name: string) =>
    Module.showUnEnrollModuleAlert({
      moduleId,
      name,
      moduleOptionsRef: sheet,
      isHostedModule: Boolean(rowData.hostedModuleInfo),
      showProgress: noticeIfSlow,
    });
  const showModuleContextOptions: ModuleRowProps['onClickContextMenu'] = ({ moduleId, name }) => {
    if (!PlatformHelper.isiOS()) {
      sheet.open();
      return;
    }
    const { common, module } = CurrentLanguage.Language;
    showActionSheet({
      cancelText: common.cancelText,
      options: [
        { name: module.unEnroll, isDestructive: true, onPress: () => unEnrollModule(moduleId, name) },
      ],
    });
  };

  const common: ModuleRowProps = {
    moduleData: rowData,
    onPress: () => isOpen(rowData) && onPress(),
    onClickContextMenu: showModuleContextOptions,
    showUnEnrollButton,
    showDueInfo: props.showDueInfo,
    fromToDoList: props.fromToDoList,
    fromExplore: props.fromExplore,
    fromCompletedModule: props.fromCompletedModule,
    fromDashboard: props.fromDashboard,
  };
  const row = () => {
    switch (rowData.moduleType) {
      case SELFPACED:
        return (
          <SelfPacedModuleItem
            {...common}
            hideModuleInfo={hideModuleInfo}
            showAll={props.showAll}
            fromOffline={props.fromOffline}
            availableOffline={props.availableOffline}
            onModuleRemove={props.onModuleRemove}
          />
        );
      case LIVE:
        return <LiveModuleItem {...common} hideModuleInfo={hideModuleInfo} />;
      case MOOC:
        return <MOOCModuleItem {...common} />;
      case CLASSROOM: {
        const isPublished = rowData.batchInfo?.batchStatus === Module.States.PUBLISHED;
        return (
          <ClassRoomModuleItem
            {...common}
            hideModuleInfo={hideModuleInfo}
            showUnEnrollButton={showUnEnrollButton && isPublished}
          />
        );
      }
      default:
        return null;
    }
  };

  return (
    <>
      {row()}
      {showUnEnrollButton && sheet.isNeeded && (
        <OptionsSheet
          forwardedRef={sheet.ref}
          onUnEnroll={() => unEnrollModule(rowData.moduleId ?? -1, rowData.name ?? '')}
          onCancel={sheet.close}
        />
      )}
    </>
  );
});

const styles = AppStyleSheet.create({
  buttons: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly', height: 100 },
});
