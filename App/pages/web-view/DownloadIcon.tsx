import Svg, { Path } from 'react-native-svg';

export const DownloadIcon = ({ color }: { color: string }) => (
  <Svg
    width={24}
    height={24}
    viewBox="0 0 24 24"
    fill="none"
    stroke={color}
    strokeLinecap="round"
    strokeLinejoin="round"
  >
    <Path
      d="M12 4v10.5M7.5 10.5 12 15l4.5-4.5M4.5 15.5v2.75a1.75 1.75 0 0 0 1.75 1.75h11.5a1.75 1.75 0 0 0 1.75-1.75V15.5"
      strokeWidth={1.75}
    />
  </Svg>
);
