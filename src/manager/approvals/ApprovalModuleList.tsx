import { useRef, useState } from 'react';
import { useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { ScreenProps } from '../../shell/registry';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { AppTab, type AppTabItem } from '../../ui/tabs/AppTab';
import { ApprovalRequestsList } from './ApprovalRequestsList';
import { type ApprovalRequest, ApprovalWorkflowAPIHelper } from './ApprovalWorkflowAPIHelper';
import type { SetModalDetails } from './LearnerRequestItem';
import { ModalDetailsView } from './ModalDetailsView';

function Requests({ navigation, route }: ScreenProps<'APPROVAL_MODULE_LIST'>) {
  const { isLearner = false, defaultTabIndex = 0, filterEntityId } = route.params ?? {};
  const box = useRef<ModalBoxHandle>(null);
  const [subject, setSubject] = useState<ApprovalRequest>();
  const { height } = useWindowDimensions();
  const [firstTab, setFirstTab] = useState(defaultTabIndex);
  const hasTurned = useRef(false);
  /** The request that a notification is about may have been decided: then it is in the history. */
  const turnToHistory = () => {
    if (!hasTurned.current) setFirstTab(1);
    hasTurned.current = true;
  };

  const setModalDetails: SetModalDetails = (request, modalType) => {
    setSubject({ ...request, modalType });
    box.current?.open();
  };

  const shared = { isLearner, setModalDetails, filterEntityId, navigation };
  const { peopleEvaluation } = CurrentLanguage.Language;
  const { getApprovalWorkflowRequests, getApprovalWorkflowHistory } = ApprovalWorkflowAPIHelper;
  const tabs: AppTabItem[] = [
    {
      index: 0,
      text: peopleEvaluation.requests,
      toRender: (
        <ApprovalRequestsList
          key="requests"
          {...shared}
          approvalRequestsApi={getApprovalWorkflowRequests}
          onNothingFound={turnToHistory}
        />
      ),
    },
    {
      index: 1,
      text: peopleEvaluation.history,
      toRender: (
        <ApprovalRequestsList
          key="history"
          {...shared}
          isHistory
          approvalRequestsApi={getApprovalWorkflowHistory}
        />
      ),
    },
  ];
  return (
    <View style={styles.screen}>
      <AppTab key={firstTab} tabs={tabs} initialIndex={firstTab} />
      <AppModalBox
        ref={box}
        backdropPressToClose
        backButtonClose
        backdropColor={CurrentTheme.Theme.BLACK}
        onClosed={() => setSubject(undefined)}
        style={[styles.box, { height: height * 0.8 }]}
      >
        {subject && (
          <ModalDetailsView
            modalDetails={subject}
            isLearner={isLearner}
            closeOnPress={() => box.current?.close()}
          />
        )}
      </AppModalBox>
    </View>
  );
}

/** Open requests and their history. A notification restarts this screen with its own request. */
export function ApprovalModuleList(props: ScreenProps<'APPROVAL_MODULE_LIST'>) {
  const { params } = props.route;
  const [opened, setOpened] = useState({ params, count: 0 });
  if (opened.params !== params) setOpened({ params, count: opened.count + 1 });
  return <Requests key={opened.count} {...props} />;
}

const styles = AppStyleSheet.create({
  screen: { flex: 1, backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR },
  box: { width: '90%', maxWidth: 480 },
});
