import { flushSync } from 'react-dom';
import VirtualizedList from 'react-native-web/dist/vendor/react-native/VirtualizedList';

/** Lists render only the rows around the visible ones. On paper, the others would be missing. */
export default class PrintedList extends VirtualizedList {
  componentDidMount() {
    super.componentDidMount();
    // Sent by `App/platform/pageScroller.web.ts`. A list inside another one has no scroller.
    this._scrollRef?.getScrollableNode?.().addEventListener('beforeprint', () => {
      this._adjustCellsAroundViewport = ({ data, getItemCount }) => ({ first: 0, last: getItemCount(data) - 1 });
      flushSync(this._updateCellsToRender);
      // Chrome draws the page only some time after this event, and the list would have removed the rows by then.
      const restore = () => {
        delete this._adjustCellsAroundViewport;
        this._updateCellsToRender();
      };
      addEventListener('afterprint', restore, { once: true });
    });
  }
}
