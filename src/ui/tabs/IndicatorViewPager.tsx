import {
  Children,
  createContext,
  isValidElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  useContext,
  useImperativeHandle,
  useState,
} from 'react';
import { type Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { outOfReach } from './outOfReach';
import { PageRow } from './PageRow';

interface PageState {
  /** Position of the pages, with values between two of them while the user drags. */
  position: Animated.AnimatedInterpolation<number>;
  index: number;
  setPage: (index: number) => void;
}

const PagerContext = createContext<PageState | null>(null);

/** State of the pager around an indicator, and a function that turns its page. */
export const usePager = (): PageState | null => useContext(PagerContext);

export interface PagerHandle {
  setPage(index: number): void;
  setPageWithoutAnimation(index: number): void;
}

interface Props {
  initialPage?: number;
  /** The current page, if the caller keeps it. `onPageSelected` then asks for another one. */
  page?: number;
  onPageSelected?: (event: { position: number }) => void;
  /** Part above the pages: a `PagerTitleIndicator`, or another component that uses `usePager`. */
  indicator?: ReactElement;
  style?: StyleProp<ViewStyle>;
  /** The pages. Each one is drawn when it is first shown, and stays drawn. */
  children: ReactNode;
  ref?: Ref<PagerHandle>;
}

const styles = StyleSheet.create({ page: { flex: 1 } });

/** Pages side by side. A swipe, the indicator or the caller turns them. */
export function IndicatorViewPager({ initialPage = 0, onPageSelected, indicator, style, ref, ...props }: Props) {
  const [state, setState] = useState({ index: initialPage, animates: true });
  const pages = Children.toArray(props.children);
  const index = Math.max(Math.min(props.page ?? state.index, pages.length - 1), 0);
  const turn = (next: number, animates: boolean) => {
    if (next === index || next < 0 || next >= pages.length) return;
    setState({ index: next, animates });
    onPageSelected?.({ position: next });
  };
  const setPage = (next: number) => turn(next, true);
  useImperativeHandle(ref, () => ({ setPage, setPageWithoutAnimation: (next) => turn(next, false) }));
  return (
    <PageRow
      pages={pages.map((page, position) => (isValidElement(page) && page.key !== null ? page.key : String(position)))}
      index={index}
      animates={state.animates}
      style={style}
      onTurn={setPage}
      renderBar={(position) =>
        indicator ? <PagerContext value={{ position, index, setPage }}>{indicator}</PagerContext> : null
      }
      renderPage={(position) => (
        <View style={styles.page} {...(position === index ? {} : outOfReach)}>
          {pages[position]}
        </View>
      )}
    />
  );
}
