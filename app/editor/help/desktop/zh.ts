/*
 * Holds the Simplified Chinese passages of the desktop help as constant strings, with full-width
 * punctuation and the polite “您”. Sentences follow one another without a space, while Latin names
 * such as Setup and MCP are set off by spaces from the Chinese characters around them.
 */
import type { DesktopTexts } from "./index";

/**
 * Menu paths keep their English labels because the desktop menus exist in English only, as limits
 * says. The “二十种语言” there is a written number that no code keeps up to date. In mcp, the proxy
 * joins the client to the running editor and never starts another, which is why the advice to keep
 * the editor open comes first.
 */
export const texts: DesktopTexts = {
  title: "Windows 桌面版",
  install:
    "此版本用于 64 位 Windows。Setup 为当前用户安装；Portable 无需安装即可运行。请将便携版程序放在可写入的文件夹中：旁边的 Velmora-Data 文件夹保存偏好、导出文件和 MCP 设置，移动时请一起移动。安装版的数据保存在您的 Windows 用户配置文件中；卸载不会删除这些数据。",
  files:
    "File → Open 导入受支持的音乐、音频和音色库文件，并进行编辑器的常规检查。导出方式不变，由 Windows 保存对话框选择位置。Help → Application data 打开设置文件夹。关闭前请保存项目备份。导出的 HTML 课程仍是在浏览器中打开的独立文件。",
  mcp: "MCP 随应用程序启动和停止，无需单独安装；请保持桌面编辑器打开。Help → Create MCP client configuration 会在 mcp-config.json 中写入一个条目：请将其导入您的 MCP 客户端。该条目中的 stdio 代理把客户端连接到这个正在运行的编辑器，绝不会再启动一个。浏览器的辅助程序和桌面版的辅助程序互不相干。",
  permissions:
    "仅在需要时才允许访问 MIDI 或麦克风。编辑和播放使用内置资源在本地进行；外部链接和可选的转录服务需要网络连接。分离的窗口与主窗口共享状态。应用程序会记住窗口大小。F11 切换全屏；导出窗口会自行退出全屏。",
  limits:
    "桌面菜单只有英文；编辑器和本节提供全部二十种语言。没有自动更新，程序文件也没有数字签名。MIDI 硬件、麦克风输入和音频延迟取决于您的设备：请在将要使用的计算机上试一试。",
};
