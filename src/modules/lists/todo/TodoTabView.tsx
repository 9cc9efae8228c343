import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { TabActions, useNavigationState } from '@react-navigation/native';
import { useEffect, useMemo, useReducer, useRef } from 'react';
import { View } from 'react-native';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { fillTerms } from '../../../core/languages/fillTerms';
import { AppStyleSheet } from '../../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../../core/theme/CurrentTheme';
import { FontFamily, FontSizes } from '../../../core/theme/fonts';
import { Module } from '../../../models/module/Module';
import { RouteNames } from '../../../shell/RouteNames';
import type { ScreenProps } from '../../../shell/registry';
import { SearchInputView } from '../../../ui/SearchInputView';
import { AppTabBar } from '../../../ui/tabs/AppTabBar';
import { swipedTabs } from '../../../ui/tabs/TabPage';
import { tabPagerStyle } from '../../../ui/tabs/tabPagerStyle';
import type { CustomTodo } from './requests';
import { TodoContext } from './TodoContext';
import { TodoFilterComponent } from './TodoFilterComponent';
import { getInitialTodoState, TodoReducer } from './TodoReducer';
import { TodoPlaceholder, TodoTabScreen } from './TodoTabScreen';
import { type TodoType, todoTypes } from './todoCounts';

const TodoTabs = createMaterialTopTabNavigator();

const routeOf = (moduleType: number) => Module.getTabRouteName(moduleType)!;

const getTitle = (moduleType: number, count: number | undefined) => {
  const name = Module.getModuleTextByType(moduleType);
  return count === undefined ? name : `${name} (${count})`;
};

/** Only the current tab keeps its list; the others show a placeholder. */
function TodoTab({ route, navigation }: ScreenProps) {
  const isInFront = useNavigationState(({ routes, index }) => routes[index].key === route.key);
  const type = todoTypes.find(({ moduleType }) => routeOf(moduleType) === route.name) as TodoType;
  if (!isInFront) return <TodoPlaceholder />;
  // Not `navigate`: that would also close what was opened over the list.
  const showType = (moduleType: number) => navigation.dispatch(TabActions.jumpTo(routeOf(moduleType)));
  return <TodoTabScreen type={type} showType={showType} />;
}

/** The whole to-do list, with a tab for each type of module. */
export function TodoTabView({ navigation, route, ...props }: ScreenProps & CustomTodo) {
  const [state, dispatch] = useReducer(TodoReducer, undefined, getInitialTodoState);
  const { customtodo, hasCustomTodo, customTodoSkills } = props;
  const mayMoveOn = useRef(true);
  const { searchText, filterRound } = state;
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs again for each search and filter
  useEffect(() => {
    mayMoveOn.current = true;
  }, [searchText, filterRound]);
  const shared = useMemo(
    () => ({
      state,
      dispatch,
      navigation,
      custom: { customtodo, hasCustomTodo, customTodoSkills },
      mayMoveOn,
    }),
    [state, navigation, customtodo, hasCustomTodo, customTodoSkills],
  );

  const search = (text: string) => dispatch({ type: 'CHANGE_SEARCH_TEXT', searchText: text });
  const placeholderText = fillTerms(CurrentLanguage.Language.module.searchModule);
  const isHeaderSearching = route.name === RouteNames.MAXED_SINGLE_WIDGET_VIEW;
  // biome-ignore lint/correctness/useExhaustiveDependencies: sets up the header once
  useEffect(() => {
    if (!isHeaderSearching) return;
    navigation.setParams({
      enableSearch: true,
      placeholderText,
      searchText: '',
      onSubmit: search,
      clearSearch: () => {
        search('');
        navigation.setParams({ searchText: '' });
      },
    });
  }, []);

  const ground = { backgroundColor: CurrentTheme.Theme.BACKGROUNDCOLOR };
  return (
    <TodoContext.Provider value={shared}>
      <View style={styles.page}>
        {!isHeaderSearching && (
          <SearchInputView
            value=""
            placeholderText={placeholderText}
            onSubmit={search}
            onClear={() => search('')}
            containerStyle={styles.search}
          />
        )}
        <TodoTabs.Navigator
          backBehavior="none"
          style={tabPagerStyle}
          {...swipedTabs}
          screenOptions={{ lazy: true, lazyPlaceholder: TodoPlaceholder, sceneStyle: ground }}
          tabBar={(bar) => (
            <AppTabBar
              {...bar}
              scrollEnabled
              scrollWidth={TAB_WIDTH}
              style={styles.tab}
              labelStyle={styles.label}
              tabBarContainerStyle={ground}
            />
          )}
        >
          {todoTypes.map(({ moduleType, count }) => (
            <TodoTabs.Screen
              key={moduleType}
              name={routeOf(moduleType)}
              component={TodoTab as any}
              options={{ title: getTitle(moduleType, state[count]) }}
            />
          ))}
        </TodoTabs.Navigator>
        {state.filterCategories.length > 0 && <TodoFilterComponent />}
      </View>
    </TodoContext.Provider>
  );
}

const TAB_WIDTH = 130;

const styles = AppStyleSheet.create({
  page: { flex: 1 },
  search: { height: 44, marginHorizontal: 12, marginVertical: 10, borderRadius: 8 },
  tab: { minWidth: TAB_WIDTH },
  label: { fontFamily: FontFamily.BOLD, fontSize: FontSizes.NORMAL },
});
